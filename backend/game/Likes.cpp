/*
 * Adds the operations that change a player's likes and tell which of the given users like which
 * films.
 */
#include "game/Likes.h"

namespace backend {

void addLikes(Operations &game, State &state) {
    // Unknown users are passed over, and a film that none of them likes still gets an empty list.
    // The state must outlive the operations, which refer to it.
    game["GET user/likes/is-liking/"] = [&](const Call &call) {
        QJsonObject fans;
        for (const QString &film : call.list("movies")) {
            QJsonArray ids;
            for (const QString &id : call.list("users"))
                if (const Player *player = state.player(id); player && player->likes.contains(film))
                    ids << id;
            fans[film] = ids;
        }
        return fans;
    };
    const auto change = [](bool isLiked) {
        return [isLiked](const Call &call) {
            QStringList &likes = call.player().likes;
            for (const QString &film : call.list("movies")) {
                // Removing first keeps a film from standing twice in the list when it is liked
                // again.
                likes.removeAll(film);
                if (isLiked)
                    likes << film;
            }
            return QJsonObject();
        };
    };
    game["POST user/likes/like/"] = change(true);
    game["POST user/likes/unlike/"] = change(false);
}

} // namespace backend
