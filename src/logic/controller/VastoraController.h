#pragma once
#include "logic/controller/AbstractController.h"
#include "platform/data/JsonReader.h"

// Two lists that the platform only gives outside its SDK. Without an answer nobody is called but `failed`.
class VastoraController final : public AbstractController {
public:
    using Done = std::function<void(const JsonReader &)>;

    using AbstractController::AbstractController;

    // Friends who play the maker's music quiz, under `suggested`.
    void getSuggestedFriendsFromCadenzo(Done done, Callback failed = {});
    // The player's contacts with the time when each was last there, under `users`.
    void getContactListLastTimestamp(Done done, Callback failed);

private:
    void ask(const QString &path, QJsonObject fields, Done done, Callback failed);
};
