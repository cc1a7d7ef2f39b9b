/*
 * Shows or hides the parts of a row and switches its touches, so that a friend can be tapped and a
 * letter can't.
 */
#include "clips/FBListItem.h"

void FBListItem::convertToLetterState() {
    convert(false);
    gotoAndStop(4);
}

void FBListItem::convert(bool toFriend) {
    takesTouches = childrenTakeTouches = toFriend;
    const std::pair<const char *, bool> parts[] = {
        {"letter", !toFriend}, {"friendsPicture", toFriend}, {"text", toFriend}, {"friendsName", toFriend}};
    // A part that the current frame lacks is passed over.
    for (const auto &[name, isShown] : parts)
        if (Node *const part = child(name))
            part->visible = isShown;
}
