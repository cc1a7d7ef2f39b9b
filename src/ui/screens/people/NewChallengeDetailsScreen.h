#pragma once
#include "logic/records/Lists.h"
#include "ui/screens/Screen.h"
#include "ui/widgets/PageStrip.h"

// Somebody has challenged the player: a page for each of them. Each challenge stands at the place of its opponent.
class NewChallengeDetailsScreen final : public Screen {
public:
    // With the last one a tap anywhere accepts the first challenge, and there is no other way out.
    NewChallengeDetailsScreen(OpponentList opponents, ChallengeList challenges, bool startWhenClosing);

protected:
    void refresh() override;

private:
    std::shared_ptr<Clip> makePage(const OpponentDetails &opponent, const PvPStatus &challenge) const;
    void close();

    const OpponentList _opponents;
    const ChallengeList _challenges;
    const bool _startWhenClosing;
    const std::shared_ptr<PageStrip> _strip = std::make_shared<PageStrip>("NavigationDot");
};
