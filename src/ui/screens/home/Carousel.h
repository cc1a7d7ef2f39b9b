#pragma once
#include "platform/clips/Clip.h"
#include "util/Context.h"

#include <array>

// Three panels of which one shows: the player's best score, the time that is left of the weekly tournament, and a word
// for the maker's music quiz. A finger pages through them in a ring.
class Carousel final : public Node {
public:
    Carousel();

    // Of the games that wait for the player in the music quiz.
    void refreshCrossPromoCount(int count);

protected:
    void arrived() override;
    void departed() override { _context.renew(); }

private:
    Node &panel(int index) const { return *_panels[size_t((index + 3) % 3)]; }
    bool isSliding() const { return _slide && !_slide->isRemoved(); }
    void setupMultiBar();
    void slide(int direction);
    void step();
    void setupCrossPromo() const;
    void onCrossPromoClick() const;

    const QString _defaultPanelName;
    const std::array<std::shared_ptr<Clip>, 3> _panels;
    Clip &_highScore, &_tournament, &_crossPromo;
    const std::shared_ptr<Clip> _dots; // tell that there are more panels
    int _current = 0;
    int _direction = 0, _framesLeft = 0; // of the slide
    SlotPtr _slide;                      // its frames
    bool _hasSwipedMultiBarOnce = false;
    int _crossPromoCount = 0;
    Context _context{this}; // while it is on the stage
};
