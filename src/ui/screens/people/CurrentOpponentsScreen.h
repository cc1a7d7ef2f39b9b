#pragma once
#include "logic/records/ProfileDetails.h"
#include "ui/screens/people/SortedListScreen.h"
#include "ui/screens/UnstackableScreen.h"

#include <map>

// Whom a player plays against. A tap leads to their profile.
class CurrentOpponentsScreen final : public SortedListScreen, public UnstackableScreen {
public:
    using OpponentsInfo = std::map<QString, JsonReader>;

    explicit CurrentOpponentsScreen(std::shared_ptr<ProfileDetails> profile = {});

    // What the server tells of each opponent, by their ids: whether they are online, and how much they have in common
    // with the player. Until it comes, all count as offline.
    void update(const OpponentsInfo &opponentsInfo);

    std::any getData() const override;
    ScreenClass getClass() const override { return newScreen<CurrentOpponentsScreen>; }
    void renderWithData(const std::any &data) override;

private:
    enum State { ONLINE_STATE, NAME_STATE, MUSIC_COMPATIBILITY_STATE }; // a tab each

    struct Data {
        std::shared_ptr<ProfileDetails> profile;
        OpponentsInfo opponentsInfo = {};
        double scrollPosition = 0;
        int currentState = ONLINE_STATE;
    };

    void arrived() override;
    RowList::Entries sort(int tab) override;
    void showOpponent(Clip &row, const OpponentDetails &opponent) const;
    const JsonReader *infoOf(const OpponentDetails &opponent) const;

    Data _data;
};
