/*
 * Builds the page of one answered question from a ready-made clip. Texts and credits come from the
 * answer's movie, while the marks and times of both players come from the question. The poster and
 * the buttons are left to showArtwork and setUpMovieKeys, which work on the same clip.
 */
#include "ui/screens/result/moviePage.h"

#include "clips/Clips.h"
#include "logic/records/Question.h"
#include "ui/fill.h"
#include "ui/pictures/showArtwork.h"
#include "ui/screens/result/movieKeys.h"
#include "ui/writeName.h"

namespace {

// Only a right answer has a time worth telling.
void showAnswer(Node &page, const QByteArray &player, const char *outcome, int milliseconds) {
    page.child<Clip>(player + "AnswerColor")->gotoAndStop(outcome);
    // Milliseconds become seconds without trailing zeros: 2350 reads "2.35s".
    write(page, player + "Time", QString::number(milliseconds / 1000.) + 's');
    // The QByteArray makes this compare the letters; two bare char pointers would compare
    // addresses.
    page.child(player + "Time")->visible = QByteArray(outcome) == "right";
}

} // namespace

std::shared_ptr<Clip> makeMoviePage(const Question &question, bool hasOpponentPlayed) {
    constexpr QSize POSTER(180, 270); // three times as large as it is seen
    const auto page = Clips::make("MovieInfo");
    Node &content = *page->child("s");
    const auto movie = question.getAnswerMovie();
    writeName(content, "title.textfield", movie->title);
    writeCredit(content, "actor", "ACTOR_LABEL", movie->actor);
    writeCredit(content, "director", "DIRECTOR_LABEL", movie->director);
    write(content, "copyright", movie->copyright);
    fill(content, {{"shareText", "SHARE_VIA_LABEL"}, {"viewText", "VIEW_IT_LABEL"}});

    const auto outcome = [&](int answer) { return answer == question.answerPosition ? "right" : "wrong"; };
    showAnswer(content, "user", outcome(question.userAnswerPosition), question.userAnswerTime);
    // "waiting" is not "right", so the time stays hidden whatever opponentAnswerTime holds before
    // the opponent has played.
    showAnswer(content, "friend", hasOpponentPlayed ? outcome(question.opponentAnswerPosition) : "waiting",
               question.opponentAnswerTime);
    showArtwork(*content.child("cover")->child("movieCover"), *movie, POSTER, POSTER);
    setUpMovieKeys(content, movie);
    return page;
}
