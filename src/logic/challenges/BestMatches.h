#pragma once
#include "logic/controller/AbstractController.h"
#include "logic/records/Lists.h"
#include "platform/data/JsonReader.h"

// Players whom the server suggests as opponents, while it does so. The list is renewed from time to time.
class BestMatches final : public AbstractController {
public:
    explicit BestMatches(Game &game);

    void fetch();
    // False when the next refresh of the player's data should ask for them, too.
    bool isFetched() const { return _isFetched; }
    // Those whom the player does not play yet.
    OpponentList getAvailable() const;
    // Puts another one in the place of this for a power-up. False when there is none left.
    bool shuffle(const std::shared_ptr<OpponentDetails> &match);

private:
    void take(const JsonReader &answer);
    // Asked for on the screen with this number.
    void takeOther(const std::shared_ptr<OpponentDetails> &former, const JsonReader &answer, int screen);
    // To whoever shows them.
    void handOver() const;

    bool _isFetched = false;
};
