/*
 * Lets the player edit the username and the description, with the location shown beside them. The
 * constructor fills the fields from the session and the profile; from then on each change of the
 * description fits its font size and counts its characters again. Cancel and save take the place
 * of the back button in the header. Until save() runs, edits live in the fields alone, so
 * cancelling has nothing to undo.
 */
#include "ui/screens/people/EditProfileScreen.h"

#include "clips/Clips.h"
#include "logic/controller/SessionController.h"
#include "logic/controller/SettingsController.h"
#include "logic/Game.h"
#include "logic/texts/FontManager.h"
#include "platform/input/Keyboard.h"
#include "platform/text/TextFitting.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/pictures/PlayerPicture.h"
#include "util/UIUtils.h"

// _username and _description refer to fields inside _view, so _view has to stay declared before
// them in the class.
EditProfileScreen::EditProfileScreen(std::shared_ptr<ProfileDetails> profile)
    : PageScreen("MoreHeader")
    , _profile(std::move(profile))
    , _view(Clips::make("EditProfileView"))
    , _username(*_view->child<ZefTextField>("usernameTextfield"))
    , _description(*_view->child<ZefTextField>("descriptionTextfield")) {
    setUpHeader();
    _view->x = UIUtils::DEFAULT_WIDTH / 2.;
    _view->y = 10;
    _content->add(_view);
    fill(
        *_view,
        {{"userName", "USERNAME_LABEL"}, {"location", "LOCATION_LABEL"}, {"description", "PROFILE_DESCRIPTION_LABEL"}});
    write(_username, "text", Game::instance().sessionController->getUsername());
    // A fixed name is still sent by save(), as the login that the field shows.
    if (!Game::instance().sessionController->canEditUsername())
        _username.fix();
    write(*_view, "locationTextfield.text", _profile->location);
    // The value follows the label's text, whose length depends on the language, so the label must
    // be filled first. With label.x 20 and a text of 90 it stands at 20 + 90 + 18 = 128.
    const auto &label = *_view->child<Text>("location");
    _view->child("locationTextfield")->x = label.x + label.textWidth() + 18;
    FontManager::setFormatedText(&_description.input(), _profile->getDescription());
    _description.input().rules.maxLength = MAX_CHARACTERS_FOR_DESCRIPTION;
    _description.input().on(EntryField::CHANGE, [this] { showDescription(); });
    // The listener is added after the text has been set, so the first count and fit are asked for
    // by hand.
    showDescription();
}

void EditProfileScreen::refresh() {
    PlayerPicture::ofUser().showIn(*_view->child<Clip>("profileIMG"));
}

void EditProfileScreen::setUpHeader() {
    constexpr double MARGIN = 10, TOP = 18;
    _header->child("backButton")->visible = false;
    const auto addButton = [this](const QString &label, std::function<void()> onTapped) {
        const auto button = Clips::make("AccountSaveButton");
        fill(*button, {{"textfield", label}});
        onTap(*button, "", std::move(onTapped));
        button->y = TOP;
        _header->add(button);
        return button;
    };
    const auto cancel = addButton("YOUTUBE_CANCEL_BTN", [this] { goBack(); });
    const auto save = addButton("SAVE_BTN", [this] { this->save(); });
    cancel->x = MARGIN;
    save->x = UIUtils::DEFAULT_WIDTH - MARGIN - save->canvas().width();

    // The title gets the room between the two buttons, so both must have their places by now.
    setTitle("PROFILE_TITLE", cancel->x + cancel->canvas().width(), save->x);
}

// Runs at the start and after each change. The size counts UTF-16 units, so an emoji outside the
// basic plane takes two of the 150.
void EditProfileScreen::showDescription() {
    reduceFontSizeIfHeightTooBig(_description.input());
    write(*_view, "characterCount",
          QString("%1/%2").arg(_description.input().text().size()).arg(MAX_CHARACTERS_FOR_DESCRIPTION));
}

void EditProfileScreen::save() {
    // The focus leaves the fields before their texts are read.
    Keyboard::instance().clearFocus();
    const Game &game = Game::instance();
    const QString description = _description.input().text();
    // The email goes along as the session has it, since there is no field for it here.
    game.settingsController->updateUser({{"login", _username.input().text()},
                                         {"email", game.sessionController->getUserEmail()},
                                         {"description", description}},
                                        false);
    // The shared profile takes the new description at once, without waiting for an answer to
    // updateUser().
    _profile->setDescription(description, *game.trackerManager);
}
