/*
 * Maps the type of a question to one of three fixed looks, which are built on the first call and
 * shared from then on.
 */
#include "ui/screens/play/QuestionLook.h"

// The reference stays valid until the program ends, so callers may keep it.
const QuestionLook &QuestionLook::of(const QString &questionType) {
    static const QuestionLook TITLE{"TitleSlidingMultipleChoices", "TitleProgressBar", {},       "DELETE_TITLE",
                                    "TUTORIAL_GUESS_MOVIE",        "#BA8C29",          "#FFFF99"};
    static const QuestionLook ACTOR{
        "ActorSlidingMultipleChoices", "ActorProgressBar", {{0.6f, 1, 3.23f}}, "DELETE_ACTOR",
        "TUTORIAL_GUESS_ACTOR",        "#A5C6F8",          "#86BFD9"};
    static const QuestionLook DIRECTOR{"DirectorSlidingMultipleChoices",
                                       "DirectorProgressBar",
                                       {{0.8f, 1.2f, 1.9f}},
                                       "DELETE_DIRECTOR",
                                       "TUTORIAL_GUESS_DIRECTOR",
                                       "#D5D872",
                                       "#C8CD66"};
    // Any type but these two, an empty one too, gets the look for titles.
    return questionType == "Actor" ? ACTOR : questionType == "Director" ? DIRECTOR : TITLE;
}
