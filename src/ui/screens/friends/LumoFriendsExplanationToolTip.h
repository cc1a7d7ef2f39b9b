#pragma once
#include "platform/clips/Clip.h"
#include "ui/scroll/ScrollController.h"

// Tells where the contacts come from: a page for each of the maker's other two apps, in a ring, with a way to the app.
class LumoFriendsExplanationToolTip final : public Node {
public:
    LumoFriendsExplanationToolTip();

protected:
    void arrived() override;
    void departed() override { _pager.removeScrollControll(); }

private:
    void changePage();
    void showApp();
    void openApp() const;

    const std::shared_ptr<Clip> _panel;
    ScrollController _pager;
    bool _isMusicQuiz = false; // or the messenger
};
