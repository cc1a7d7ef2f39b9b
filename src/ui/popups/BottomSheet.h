#pragma once
#include "platform/clips/Clip.h"
#include "util/Context.h"

#include <functional>

// A pop-up that rises from the lower edge of the stage. Its constructor fills the panel and says what taps do.
// It takes one closing action: the first one decides.
class BottomSheet : public Node {
public:
    // Called when it leaves before a closing action came to its end: another pop-up or screen took its place.
    std::function<void()> onDropped;
    bool isClosing() const { return _isClosing; }

protected:
    // A frame moves the panel in and out. Some have their panel drawn in.
    explicit BottomSheet(const QByteArray &panel, const QByteArray &frame = "PopUpAnimation");

    // The sheet leaves and takes itself away, and then the callback runs.
    void close(std::function<void()> then = {});
    // The same for a choice that counts at once, whatever becomes of the sheet on its way out.
    void answer(const std::function<void()> &callback);

    // For a panel that is drawn from its top left corner, with this much of it below the stage.
    void placeByCorner(double hidden);

    void arrived() override;
    void departed() override;

    const std::shared_ptr<Clip> _frame, _panel;

private:
    Context _context{this};
    bool _isClosing = false, _isClosed = false;
};
