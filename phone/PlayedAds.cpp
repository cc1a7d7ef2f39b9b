/*
 * Plays the part of an ad network with posters fetched over HTTP, as a banner at the foot of the
 * stage or as a page that covers it. Both own a PosterNode, which asks for the adverts at an
 * address, loads the poster of the first and hands it to the owner's draw function. Loading draws
 * into a node that is not yet on the stage; show() puts it there. The outcome is told through the
 * signals of the bridge, and for the page also through isReady().
 */
#include "PlayedAds.h"

#include "Advert.h"
#include "platform/display/Bitmap.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "platform/display/Stage.h"
#include "platform/input/Keyboard.h"
#include "platform/text/Text.h"
#include "platform/World.h"

namespace {

const QColor GROUND("#10202B"), TITLE("#FFFFFF"), LINE("#FFCE54");

// Covers the whole box, and shows the middle of the picture.
NodePtr cover(const QImage &picture, QSizeF size) {
    // Expanding makes the picture at least as large as the box on both sides. A poster of 200 x
    // 300 in a box of 66 x 46 becomes 66 x 99 and moves up by 26.5, so that its middle shows.
    const QSizeF whole = QSizeF(picture.size()).scaled(size, Qt::KeepAspectRatioByExpanding);
    const auto box = std::make_shared<Node>();
    const auto shown = box->addNew<Bitmap>();
    shown->setPicture(picture, whole);
    shown->x = (size.width() - whole.width()) / 2;
    shown->y = (size.height() - whole.height()) / 2;
    const auto frame = std::make_shared<Node>();
    frame->add(box);
    // The window cuts off what stands out. It belongs to an outer node, so the picture can be
    // shifted inside it.
    frame->window = QRectF(QPointF(), size);
    return frame;
}

void write(Node &page, const QString &words, const QRectF &place, const TextFormat &format) {
    const auto text = page.addNew<Text>();
    text->setDefaultFormat(format);
    text->setSize(place.size());
    text->setWordWrap(true);
    text->x = place.x();
    text->y = place.y();
    text->setText(words);
}

// Loads the next poster, and shows it in a node of its own.
class PosterNode {
public:
    PosterNode(Stage &stage, QString address)
        : _stage(stage)
        , _address(std::move(address)) {}
    // The stage may still hold the node, which is shared, so it has to be taken off when its owner
    // goes.
    ~PosterNode() { node->removeFromParent(); }

    void load(std::function<void(bool isLoaded)> done) {
        // The list and the poster go through the same loader. Another load() therefore replaces
        // this one at whichever of the two steps it has reached. As the loader is a member, its
        // end also ends the callbacks that use this object.
        _loader.load(_address, [=, this](const std::vector<Advert> &adverts) {
            if (adverts.empty())
                return done(false);
            // The title is copied into the callback, since the list of adverts is gone when the
            // poster arrives.
            _loader.loadPoster(adverts.front(), [=, this, title = adverts.front().title](const QImage &poster) {
                // Without a poster nothing is drawn, so a banner whose refresh fails keeps what it
                // showed before.
                if (!poster.isNull())
                    draw(title, poster);
                done(!poster.isNull());
            });
        });
    }
    void show() { _stage.root->add(node); }

    const NodePtr node = std::make_shared<Node>();
    // Has to be set before load(), as it is called without a check. Both owners do so in their
    // constructors.
    std::function<void(const QString &title, const QImage &poster)> draw;

private:
    Stage &_stage;
    const QString _address;
    AdvertLoader _loader;
};

// On a stage of 320 units, as wide as the first phones counted.
class PosterBanner final : public MoPubBanner {
public:
    PosterBanner(Stage &stage, const QString &address)
        : _stage(stage)
        , _poster(stage, address) {
        _poster.draw = [this](const QString &title, const QImage &poster) { draw(title, poster); };
    }
    // The timer's callback holds this banner, so it must not outlive it.
    ~PosterBanner() override { setAutoRefresh(false); }

    void load() override {
        _poster.load([this](bool isLoaded) { (isLoaded ? adLoaded : adLoadingFailed).dispatch(); });
    }
    void show() override { _poster.show(); }
    void remove() override { _poster.node->removeFromParent(); }
    void setAutoRefresh(bool refresh) override {
        constexpr double PERIOD = 20'000;
        // The old timer goes first in either case: switching on twice leaves one running, not two.
        if (_refresh)
            _refresh->remove();
        if (refresh)
            _refresh = World::current().clock.every(PERIOD, [this] { load(); });
    }
    QSize creativeSize() const override { return {320, 46}; }
    void setSize(QSize size) override { _size = size; }
    void moveToDefaultPosition() override {
        // Needs setSize() first. On a stage of 640 x 1136, a banner of 320 x 46 gets a scale of 2,
        // x = 0 and y = 1136 - 92 = 1044.
        Node &node = *_poster.node;
        node.scaleX = node.scaleY = _stage.size().width() / 320.;
        node.x = (_stage.size().width() - _size.width() * node.scaleX) / 2;
        node.y = _stage.size().height() - _size.height() * node.scaleY;
    }

private:
    void draw(const QString &title, const QImage &poster) {
        constexpr double PICTURE = 66, MARGIN = 8;
        const QSizeF size = creativeSize();
        // The words take what the picture leaves: they start at 66 + 8 = 74 and are 320 - 74 - 8 =
        // 238 wide.
        const double left = PICTURE + MARGIN, width = size.width() - left - MARGIN;
        Node &banner = *_poster.node;
        // A refresh draws into the same node, which may be on the stage already, so the old poster
        // has to go first.
        banner.removeChildren();
        banner.addNew<Shape>()->draw(rectangle({QPointF(), size}), GROUND);
        banner.add(cover(poster, {PICTURE, size.height()}));
        write(banner, title, {left, 6, width, 20}, {.font = "Sansation Bold", .size = 14, .color = TITLE});
        write(banner, "In cinemas now", {left, 25, width, 16}, {.font = "Sansation Bold", .size = 10, .color = LINE});
    }

    Stage &_stage;
    PosterNode _poster;
    SlotPtr _refresh;
    QSize _size;
};

// A poster over the whole stage, closed with its cross or the back key. It goes from load() to
// isReady(), then show(), then adClosed. The size of the stage is taken once, when the page is
// made.
class PosterPage final : public MoPubInterstitial {
public:
    PosterPage(Stage &stage, const QString &address)
        : _size(stage.size())
        , _poster(stage, address) {
        _poster.draw = [this](const QString &title, const QImage &poster) { draw(title, poster); };
    }
    ~PosterPage() override {
        // Empty if the page was never shown.
        if (_backKey)
            _backKey->remove();
    }

    void load() override {
        _poster.load([this](bool isLoaded) {
            // Success is found by asking isReady(); failure also sends a signal.
            _isReady = isLoaded;
            if (!isLoaded)
                adLoadingFailed.dispatch();
        });
    }
    bool isReady() const override { return _isReady; }
    void show() override {
        // A loaded poster is good for one showing; the next needs another load().
        _isReady = false;
        _poster.show();
        _backKey = Keyboard::instance().pressed.add([this](Keyboard::Press &press) {
            if (press.key != Keyboard::BACK)
                return;
            // Marks the press as dealt with before the page closes, so that the back key is not
            // also taken as meant for the game below.
            press.cancelled = true;
            close();
        });
    }

private:
    void close() {
        // Both ways of closing end here. The key is let go and the page taken off before the
        // signal, so listeners find the stage free again.
        _backKey->remove();
        _poster.node->removeFromParent();
        adClosed.dispatch();
    }

    void draw(const QString &title, const QImage &poster) {
        // Measures are given for a width of 640 and scaled to the stage: one 320 wide has a unit
        // of .5.
        const double unit = _size.width() / 640.;
        Node &page = *_poster.node;
        page.removeChildren();
        page.addNew<Shape>()->draw(rectangle({QPointF(), _size}), GROUND);
        const NodePtr ground = cover(poster, _size);
        // The same poster fills the page faintly, as a backdrop for the sharp one added after it.
        ground->alpha = .25;
        page.add(ground);
        const QSizeF shown = QSizeF(poster.size()).scaled(_size * .66, Qt::KeepAspectRatio);
        const auto picture = page.addNew<Bitmap>();
        picture->setPicture(poster, shown);
        picture->x = (_size.width() - shown.width()) / 2;
        // A little above the middle, to leave room for the words. With a poster of 200 x 300 on a
        // stage of 640 x 960 the picture is 422.4 x 633.6, its top is at 123.2 and its foot at
        // 756.8, and the title starts at 780.8.
        picture->y = (_size.height() - shown.height()) / 2 - 40 * unit;
        const double left = 40 * unit, below = picture->y + shown.height(), width = _size.width() - 2 * left;
        write(page, title, {left, below + 24 * unit, width, 50 * unit},
              {.font = "Sansation Bold", .size = 36 * unit, .color = TITLE, .alignment = Qt::AlignHCenter});
        write(page, "In cinemas now", {left, below + 80 * unit, width, 40 * unit},
              {.font = "Sansation Bold", .size = 24 * unit, .color = LINE, .alignment = Qt::AlignHCenter});
        // Added last, so that it lies above the pictures and words.
        page.add(closeKey(unit));
    }

    NodePtr closeKey(double unit) {
        constexpr double SIZE = 72, ARM = 12;
        const auto key = std::make_shared<Node>();
        key->name = "closeAdvert";
        const auto drawing = key->addNew<Shape>();
        QPainterPath circle, cross;
        circle.addEllipse(8, 8, SIZE - 16, SIZE - 16);
        // One stroke falls from (24, 24) to (48, 48), the other rises from (24, 48) to (48, 24).
        for (const int way : {1, -1}) {
            cross.moveTo(SIZE / 2 - ARM, SIZE / 2 - ARM * way);
            cross.lineTo(SIZE / 2 + ARM, SIZE / 2 + ARM * way);
        }
        // Invisible, but makes the key a full square of 72 units, larger than the circle of 56
        // that is seen.
        drawing->draw(rectangle({0, 0, SIZE, SIZE}), Qt::transparent);
        drawing->draw(circle, QColor(0, 0, 0, 180), QPen(TITLE, 3));
        drawing->draw(cross, Qt::NoBrush, QPen(TITLE, 5, Qt::SolidLine, Qt::RoundCap));
        key->scaleX = key->scaleY = unit;
        // The key keeps 8 units from the right edge. On a stage 320 wide it is 36 wide and starts
        // at 280.
        key->x = _size.width() - (SIZE + 8) * unit;
        key->y = 8 * unit;
        key->on(Event::CLICK, [this] { close(); });
        return key;
    }

    const QSizeF _size;
    PosterNode _poster;
    SlotPtr _backKey;
    bool _isReady = false;
};

} // namespace

std::shared_ptr<MoPubBanner> PlayedAds::createBanner(const QString &unitId) {
    // The id of the unit serves as the address of the adverts. setStage() must have been called
    // before, as the pointer starts out null and is dereferenced here.
    return std::make_shared<PosterBanner>(*_stage, unitId);
}

std::shared_ptr<MoPubInterstitial> PlayedAds::createInterstitial(const QString &unitId) {
    return std::make_shared<PosterPage>(*_stage, unitId);
}
