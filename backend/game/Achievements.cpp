/*
 * Turns numbers kept in the players' records into badges. The static methods only write records,
 * takeNew compares them with the goals from the rules and remembers what was won, and progress
 * only reads. A quiz must be counted before takeNew is called, or its badges are told one call
 * late.
 */
#include "game/Achievements.h"

#include "catalogue/Catalogue.h"
#include "logic/records/MasteryManager.h"
#include "state/Time.h"

namespace backend {

namespace {

double recordOf(const Player &player, const QString &kind) {
    const auto record = player.records.find(kind);
    return record == player.records.end() ? 0 : record->second;
}

} // namespace

// Makes one entry per goal. Goals of 5, 10 and 20 for a kind x give the ids x1, x2 and x3, the
// levels 0, 1 and 2 and the ranks 3, 2 and 1; a single goal keeps the bare id x.
Achievements::Achievements(const Catalogue &catalogue) {
    for (const JsonReader &json : catalogue.rules.objects("achievements")) {
        const QJsonArray goals = json.value("goals").toArray();
        for (int level = 0; level < goals.size(); ++level) {
            const QString kind = json.text("id"), number = goals.size() > 1 ? QString::number(level + 1) : "";
            _levels.push_back({kind + number, kind, json.text("text"), level, int(goals.size()) - level,
                               goals[level].toInt(), json.flag("best")});
        }
    }
}

void Achievements::addTo(Operations &game) const {
    game["GET achievement/progress/"] = [this](const Call &call) -> QJsonObject {
        return {{"achievements", progress(call.player())}};
    };
}

void Achievements::count(Player &player, const QString &kind, double more) {
    player.records[kind] += more;
}

void Achievements::best(Player &player, const QString &kind, double value) {
    player.records[kind] = std::max(player.records[kind], value);
}

// Answers and questions are matched by index, so each answer needs its question.
void Achievements::countQuiz(Player &player, const Quiz &quiz, const std::vector<Answer> &answers, const Score &score) {
    constexpr int FAST = 2000; // milliseconds
    for (size_t i = 0; i < answers.size(); ++i) {
        const bool isRight = answers[i].index == quiz.questions[i].answerIndex;
        if (isRight && answers[i].time < FAST)
            count(player, "speedster");
        if (isRight && quiz.questions[i].type == "Title")
            count(player, "nameThatTune");
    }
    if (score.right == int(answers.size()))
        count(player, "sweetStreak");
    // The day and its number of quizzes stand among the records, too. Another day sets the number
    // back to 0 before it is raised, so the first quiz of a day gives 1.
    const double today = double(now() / 86400);
    if (std::exchange(player.records["day"], today) != today)
        player.records["today"] = 0;
    best(player, "overeager", ++player.records["today"]);
    best(player, "highscore", score.points);
    best(player, "genreGenius", MasteryManager::getMasteryFromXp(player.mastery[quiz.playlist]).level);
    best(player, "musicMaster", double(player.playlists.size()));
}

QJsonArray Achievements::takeNew(Player &player) const {
    QJsonArray won;
    // A record that jumps from 4 to 12 past goals of 5 and 10 wins both levels at once. Adding the
    // id to the achievements keeps a badge from being told twice.
    for (const Level &level : _levels)
        if (recordOf(player, level.kind) >= level.goal && !player.achievements.contains(level.id)) {
            player.achievements << level.id;
            won << QJsonObject{
                {"name", "ACHIEVEMENT_" + level.text + "_TITLE"}, {"level", level.level}, {"image", level.id + ".png"}};
        }
    return won;
}

// A badge is completed once takeNew has added it, not as soon as the record reaches the goal.
QJsonArray Achievements::progress(const Player &player) const {
    QJsonArray list;
    for (const Level &level : _levels) {
        const double record = recordOf(player, level.kind);
        list << QJsonObject{{"id", level.id},
                            {"androidId", level.id},
                            {"name", "ACHIEVEMENT_" + level.text + "_TITLE"},
                            {"description", "ACHIEVEMENT_" + level.text + "_DESCRIPTION"},
                            {"value", level.goal},
                            {"level", level.level},
                            {"rank", level.rank},
                            {"completed", player.achievements.contains(level.id)},
                            {"started", record > 0},
                            {"maxType", !level.isBest},
                            {"progress", record},
                            {"goal", level.goal}};
    }
    return list;
}

} // namespace backend
