#pragma once
#include <memory>

class Clip;
class Question;

// What there is to tell of a question once it has been answered: the film, and how both players did.
std::shared_ptr<Clip> makeMoviePage(const Question &question, bool hasOpponentPlayed);
