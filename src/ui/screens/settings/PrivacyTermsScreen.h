#pragma once
#include "ui/screens/PageScreen.h"

// A page of the web site with the rules, to be read within the game.
class PrivacyTermsScreen final : public PageScreen {
public:
    explicit PrivacyTermsScreen(const QString &address);
};
