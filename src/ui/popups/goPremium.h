#pragma once
#include <QString>

// Leads the player to what lifts a limit: the VIP shop, or the premium edition in the store of the device.
// `from` says in the analytics where the player came from.
void goPremium(const QString &from);

// To the premium edition itself: on the page of an offer, or else on its usual one.
void openPremiumStore(const QString &offer = {});
