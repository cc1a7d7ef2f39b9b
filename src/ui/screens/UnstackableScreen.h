#pragma once
#include "ui/screens/Screen.h"

#include <any>

// Makes a new screen without anything in it.
using ScreenClass = std::shared_ptr<Screen> (*)();
template <class T> std::shared_ptr<Screen> newScreen() {
    return std::make_shared<T>();
}

// For a screen that is too large to be kept while others cover it: on the way back a new one is made from a few data.
class UnstackableScreen {
public:
    virtual ~UnstackableScreen() = default;

    virtual std::any getData() const = 0;
    // Such as `newScreen<MyScreen>`.
    virtual ScreenClass getClass() const = 0;
    // Runs on the new screen, before it comes to the stage.
    virtual void renderWithData(const std::any &data) = 0;
};
