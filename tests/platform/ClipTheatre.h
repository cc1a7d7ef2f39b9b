#pragma once
#include "platform/clips/ClipLibrary.h"
#include "platform/display/Stage.h"
#include "platform/World.h"

#include <gtest/gtest.h>
#include <QFile>
#include <QTemporaryDir>

// A stage for clips whose drawings are written in the test.
class ClipTheatre {
public:
    // Writes NAME.svg from the attributes of its <svg> and what lies in it.
    void write(const QByteArray &name, const QByteArray &attributes, const QByteArray &content = {}) {
        writeFile(name, "<svg xmlns='http://www.w3.org/2000/svg' xmlns:xlink='http://www.w3.org/1999/xlink' "
                        "xmlns:c='urn:clip' viewBox='0 0 100 100' " +
                            attributes + '>' + content + "</svg>");
    }
    void writeFile(const QByteArray &name, const QByteArray &bytes) {
        QFile file(folder.filePath(QString::fromUtf8(name) + ".svg"));
        ASSERT_TRUE(file.open(QIODevice::WriteOnly));
        file.write(bytes);
    }

    std::shared_ptr<Clip> show(const QByteArray &name) {
        const auto clip = clips.make(name);
        stage.root->add(clip);
        return clip;
    }
    // Lets some frames go by.
    void tick(int count = 1) {
        for (int i = 0; i < count; ++i)
            world.clock.advance(1000 / Frames::USUAL_RATE);
    }

    QTemporaryDir folder;
    World world{Clock::Mode::ByHand, {}};
    ClipLibrary clips{folder.path(), {}};
    Stage stage;
};

// Keeps the names of these events in the order of their coming.
inline std::shared_ptr<QByteArrayList> listen(Node &node, const QByteArrayList &events) {
    auto heard = std::make_shared<QByteArrayList>();
    for (const QByteArray &event : events)
        node.on(event, [heard, event] { *heard << event; });
    return heard;
}
