#pragma once
#include "ui/screens/Screen.h"

class Clip;

// The picture of a player as large as it fits. That of somebody else can be reported.
class BigProfilePictureScreen final : public Screen {
public:
    explicit BigProfilePictureScreen(const QString &facebookId);

protected:
    void refresh() override;

private:
    void addPicture();
    void addReportButton();
    void report();

    const QString _facebookId;
    std::shared_ptr<Clip> _reportButton;
};
