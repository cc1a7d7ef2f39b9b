#pragma once
#include "ui/screens/PageScreen.h"
#include "ui/scroll/RowList.h"

// The languages of the game. A tap switches to another one at once.
class SelectLocaleScreen final : public PageScreen {
public:
    explicit SelectLocaleScreen(std::function<void(const QString &code)> onChosen);

private:
    static void showLanguage(Clip &row, int entry);
    void choose(int entry);

    const std::function<void(const QString &)> _onChosen;
    const std::shared_ptr<RowList> _list = std::make_shared<RowList>();
};
