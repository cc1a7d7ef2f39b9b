#pragma once
#include <functional>
#include <QRectF>
#include <QStringList>

// Plays the clips of a quiz, by their positions in the list that was loaded last. By itself it plays nothing.
class IVideoManager {
public:
    using Callback = std::function<void()>;

    virtual ~IVideoManager() = default;

    // Drops the clips that it holds and loads these addresses.
    virtual void bufferVideos(const QStringList &addresses) {}
    virtual void cleanUp() {}

    virtual void prepareVideo(int position) {}
    virtual void playVideo(int position) {}
    virtual void pauseVideo(int position) {}
    virtual void resumeVideo(int position, double milliseconds) {}

    virtual void showPlayer() {}
    virtual void hidePlayer() {}
    // The controls over the clips, until they are hidden.
    virtual void setControlStyle(int style) {}
    // In pixels of the stage: where a question leaves room for the clips, and another place until they are hidden.
    virtual QRectF getLayout() const { return {}; }
    virtual void setViewDimensions(const QRectF &place) {}

    // Each takes the place of the one before.
    virtual void onVideoLoaded(Callback callback) {}  // once for each clip of the list
    virtual void onVideoReady(Callback callback) {}   // the prepared clip can be shown
    virtual void onVideoStopped(Callback callback) {} // the clip has reached its end
    virtual void onVideoErrorDownload(Callback callback) {}
};
