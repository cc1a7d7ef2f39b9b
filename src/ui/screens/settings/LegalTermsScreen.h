#pragma once
#include "ui/screens/PageScreen.h"

// Where the rules and help are on the web.
class LegalTermsScreen final : public PageScreen {
public:
    LegalTermsScreen();
};
