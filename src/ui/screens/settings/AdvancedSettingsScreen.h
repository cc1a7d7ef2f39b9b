#pragma once
#include "logic/AdvancedSettingsData.h"
#include "ui/screens/PageScreen.h"

// Switches in groups. What the player has chosen is kept as they leave.
class AdvancedSettingsScreen final : public PageScreen {
public:
    explicit AdvancedSettingsScreen(const AdvancedSettingsData &data);

private:
    struct Option {
        bool AdvancedSettingsData::*choice;
        QString title, description = {};
        const char *trackedName = "";
    };
    void addGroup(const QString &title, const std::vector<Option> &options);
    std::shared_ptr<Clip> row(const Option &option);
    void flip(const Option &option, Clip &slider);
    void goBack() override;

    AdvancedSettingsData _data;
};
