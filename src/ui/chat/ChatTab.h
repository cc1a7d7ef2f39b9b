#pragma once
#include "ui/scroll/ScrollController.h"

// What the tabs of a chat have in common: paper on the whole stage, below whose header something scrolls.
class ChatTab : public Node {
protected:
    // The header ends at `top`, in pixels of the stage.
    explicit ChatTab(double top);

    // Dims the page until its content has come.
    void setLoading(bool isLoading);
    bool isLoading() const { return _loadingOverlay != nullptr; }

    const double _top;
    const NodePtr _page;
    ScrollController _scroller;
    Context _context{this}; // ends as the tab leaves the stage

    void departed() override { _context.renew(); }

private:
    NodePtr _loadingOverlay;
};
