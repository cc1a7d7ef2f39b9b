#pragma once
#include <QString>

class Node;
class Genre;

// The coin and the price in the middle of an amber button.
void showPrice(Node &button, const QString &price);

// What a playlist costs the player, or that it is theirs already.
void showOffer(Node &view, const char *priceButton, const Genre &playlist);
