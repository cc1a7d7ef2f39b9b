#pragma once
#include "platform/input/EntryField.h"

// A field that the player types into, laid over a drawn one and known by an id. Its events are those of EntryField.
// A drawn ZefTextField is typed into as it stands and needs none.
class NativeText : public EntryField {
public:
    using EntryField::EntryField;

    // Takes the place, look and text of the drawn field, which hides. An id that is in use gives its field as it is.
    static std::shared_ptr<NativeText> replaceInstance(Text &drawn, const QByteArray &id);
    static std::shared_ptr<NativeText> getById(const QByteArray &id);
    static void dispose(const QByteArray &id);

    void forceLowerCase(bool force) { rules.lowerCase = force; }

    // A frozen one shows its text and takes none.
    void freeze() { takesTouches = false; }
    void unfreeze() { takesTouches = true; }
    bool isFrozen() const { return !takesTouches; }

protected:
    void arrived() override { unfreeze(); }
};

// One that its screen moves about. It has ids of its own, corrects no words, and leaves the look of a drawn entry field
// around it alone.
class MovingNativeText final : public NativeText {
public:
    using NativeText::NativeText;

    static std::shared_ptr<MovingNativeText> replaceInstance(Text &drawn, const QByteArray &id);
    static std::shared_ptr<MovingNativeText> getById(const QByteArray &id);
    static void dispose(const QByteArray &id);
};
