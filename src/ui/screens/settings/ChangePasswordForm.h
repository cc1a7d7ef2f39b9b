#pragma once
#include "clips/ZefTextField.h"

#include <functional>

// Asks for a new password, twice.
class ChangePasswordForm final : public Node {
public:
    // Calls back with two equal entries.
    explicit ChangePasswordForm(std::function<void(const QString &password)> onEntered);

private:
    void check() const;

    const std::function<void(const QString &)> _onEntered;
    const std::shared_ptr<Clip> _form;
    ZefTextField &_password, &_confirmation;
};
