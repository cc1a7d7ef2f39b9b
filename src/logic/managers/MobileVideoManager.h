/*
 * Passes the game's video calls on to the shared VideoBridge and keeps at most one callback for
 * each of the four signals used here. Construction and hiding both put the controls and the place
 * back to the usual ones, so what setControlStyle and setViewDimensions change lasts only until
 * the player is hidden.
 */
#pragma once
#include "logic/managers/IVideoManager.h"
#include "platform/media/VideoBridge.h"
#include "util/Context.h"

// Shows the clips at the top of the stage, where the screen of a question leaves room for them.
class MobileVideoManager final : public IVideoManager {
public:
    MobileVideoManager();

    void bufferVideos(const QStringList &addresses) override;
    void cleanUp() override { _player.release(); }

    void prepareVideo(int position) override { _player.prepare(position); }
    void playVideo(int position) override { _player.play(position); }
    void pauseVideo(int position) override { _player.pause(position); }
    void resumeVideo(int position, double milliseconds) override { _player.resume(position, milliseconds); }

    void showPlayer() override { _player.show(); }
    void hidePlayer() override;
    QRectF getLayout() const override;
    void setControlStyle(int style) override { _player.setControlStyle(style); }
    void setViewDimensions(const QRectF &place) override { _player.setPlace(place); }

    // A new callback takes the place of the former one, and an empty one just removes it. Without
    // this a second registration would add a listener instead of replacing it.
    void onVideoLoaded(Callback callback) override { replace(_loaded, _player.loaded, std::move(callback)); }
    void onVideoReady(Callback callback) override { replace(_ready, _player.ready, std::move(callback)); }
    void onVideoStopped(Callback callback) override { replace(_stopped, _player.finished, std::move(callback)); }
    void onVideoErrorDownload(Callback callback) override { replace(_failed, _player.failed, std::move(callback)); }

private:
    void resetView();
    void replace(SlotPtr &slot, Signal<int> &signal, Callback callback);

    VideoBridge &_player = VideoBridge::instance();
    // The listener now on each signal, or null while there is none; replace needs it to take the
    // former one off.
    SlotPtr _loaded, _ready, _stopped, _failed;
    Context _life;
};
