#pragma once
#include "platform/clips/Clip.h"
#include "ui/screens/Screen.h"
#include "ui/scroll/ScrollController.h"

// A screen under a header with a title and a way back. What is on it scrolls when it is longer than the stage.
class PageScreen : public Screen {
public:
    double headerHeight() const override { return _header->height(); }

protected:
    // The drawing of a header has a `backButton` and a `headerText`.
    explicit PageScreen(const QByteArray &header = "DefaultHeader");

    void setTitle(const QString &key);
    // In the middle of what other things in the header leave.
    void setTitle(const QString &key, double left, double right);
    // Puts a list on a panel of paper, so far below what is there already.
    void addInPanel(const NodePtr &list, double gap = GAP);

    static constexpr double GAP = 24; // around what lies on a page

    // In units of the design, as all that is in it.
    const std::shared_ptr<Clip> _header;
    // Begins below the header.
    const NodePtr _content = std::make_shared<Node>();
    ScrollController _scroller;
    // In pixels of the stage, where something covers the lower edge. Set by the constructor.
    double _footerHeight = 0;

    void arrived() override;
};
