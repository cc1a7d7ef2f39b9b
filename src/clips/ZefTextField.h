#pragma once
#include "platform/clips/Clip.h"
#include "platform/input/EntryField.h"

// A drawn field that the player types into: "clicked" while that is so, "wrong" when the game refuses what it says.
class ZefTextField final : public Clip {
public:
    // The one drawn as `text`.
    EntryField &input() const { return *_input; }

    void setNormalState() { showState("normal"); }
    void setWrongState() { showState("wrong"); }
    void setNormalTextColor();
    // For good: it shows what can't be changed any more, without a frame.
    void fix();

    // The next focus clears the text, which only told what to type.
    bool removeTextOnFocus = false;
    std::function<void()> onEnterPressed;

    // The clip shows what happens to this field, which lies in it.
    void follow(EntryField &field);
    void pressKey(int key);

protected:
    void built() override;

private:
    void showState(const char *label);

    std::shared_ptr<EntryField> _input = std::make_shared<EntryField>();
};
