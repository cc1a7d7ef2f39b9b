#include "ui/screens/interstitials/InviteFriendsForPerkInterstitial.h"

#include "clips/Clips.h"
#include "logic/controller/FriendsController.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/interstitials/InterstitialManager.h"
#include "logic/interstitials/InterstitialsDefinition.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/Friend.h"
#include "lumosdk/core/Lumo.h"
#include "platform/files/StorageManager.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/fillIconButton.h"
#include "ui/onTap.h"
#include "ui/pictures/intoHolder.h"
#include "util/UIUtils.h"
#include "util/whileExists.h"

#include <QJsonArray>

namespace {

constexpr auto STORE_KEY = "InviteFriendsForPerkInterstitial.previouslyInvited"; // names, with commas between them
constexpr auto CLAIM_KEY = "InviteFriendsForPerkInterstitial.claim"; // invitations that the server has yet to reward
constexpr int SEATS_ON_A_PAGE = 10, PAGES = 3;

void setEnabled(Node &arrow, bool isEnabled) {
    arrow.alpha = isEnabled ? 1 : 0.36;
    setTappable(arrow, isEnabled);
}

} // namespace

const InviteFriendsForPerkInterstitial::Stage &InviteFriendsForPerkInterstitial::nextStage() {
    using namespace InterstitialsDefinition;
    static constexpr Stage FIRST{5, "InterstitialInvite5Friends", "INVITE_5_FRIENDS_INTERSTITIAL_TITLE"},
        SECOND{10, "InterstitialInvite10Friends", "INVITE_10_FRIENDS_INTERSTITIAL_TITLE"},
        THIRD{25, "InterstitialInvite25Friends", "INVITE_25_FRIENDS_INTERSTITIAL_TITLE"},
        LAST{50, "InterstitialInviteMoreFriends", "INVITE_MORE_FRIENDS_INTERSTITIAL_TITLE"};
    const auto &flags = Game::instance().getUser()->flags;
    return flags.contains(ALREADY_INVITE_25_FLAG)   ? LAST
           : flags.contains(ALREADY_INVITE_10_FLAG) ? THIRD
           : flags.contains(ALREADY_INVITE_5_FLAG)  ? SECOND
                                                    : FIRST;
}

InviteFriendsForPerkInterstitial::InviteFriendsForPerkInterstitial(const Interstitial &interstitial)
    : InterstitialScreen(interstitial)
    , _stage(nextStage())
    , _poster(InterstitialScreen::show(_stage.drawing))
    , _previouslyInvitedNames(
          StorageManager::instance().loadObject(STORE_KEY).toString().split(',', Qt::SkipEmptyParts)) {
    fill(*_poster, {{"textInvite", _stage.title, "{goal}", QString::number(_stage.goal)},
                    {hasPages() ? "textFreePLaylist" : "textFreePlaylist", "INVITE_FRIENDS_INTERSTITIAL_DESCRIPTION"},
                    {"textPlaylistChoice", "INVITE_FRIENDS_INTERSTITIAL_GET_ANY_PLAYLIST"},
                    {"loading.text", "INVITE_FRIENDS_INTERSTITIAL_LOADING"},
                    {"priceTag.text", "INVITE_FRIENDS_INTERSTITIAL_PRICETAG_FREE"}});
    fillIconButton(*_poster, "button", "INVITE_FRIENDS_INTERSTITIAL_BUTTON");
    onTap(*_poster, "button", [this] { onButton(); });

    const Node *const group = _poster->child("friends");
    for (int i = 1; i <= std::min(_stage.goal, SEATS_ON_A_PAGE); ++i)
        if (Clip *const seat = (group ? group : _poster.get())->child<Clip>("friend" + QByteArray::number(i)))
            _seats.push_back(seat);
    for (size_t i = 0; i < _seats.size(); ++i) {
        Clip &looks = *_seats[i]->child<Clip>("friendPlaceHolder");
        looks.gotoAndStop(int(i) % looks.totalFrames() + 1);
        onTap(*_seats[i], {}, [this, i] {
            if (indexOf(i) >= _alreadyInvited.size())
                invite();
        });
    }
    if (hasPages()) {
        write(*_poster, "textFriendsInvited", {});
        onTap(*_poster, {{"arrowBack", [this] { turnTo(_page - 1); }}, {"arrowNext", [this] { turnTo(_page + 1); }}});
        turnTo(0);
    }
    if (_poster->child("fillUpBar"))
        fill(*_poster,
             {{"fillUpBar.labelFriends", "INVITE_FRIENDS_INTERSTITIAL_PROGRESSBAR_LABEL_FRIENDS"},
              {"fillUpBar.labelFreePlaylist", "INVITE_FRIENDS_INTERSTITIAL_PROGRESSBAR_LABEL_FREE_PLAYLIST"}});
    show(State::Inviting);

    const Game &game = Game::instance();
    game.trackerManager->logEvent(AnalyticsConstants::DISPLAY_INTERSTITIAL_EVENT + (' ' + interstitial.id) +
                                  QString::number(_stage.goal));
    InterstitialManager::instance().onDisplayed(interstitial.id);
}

bool InviteFriendsForPerkInterstitial::hasPages() const {
    return _poster->child("arrowNext");
}

int InviteFriendsForPerkInterstitial::indexOf(size_t seat) const {
    return _page * SEATS_ON_A_PAGE + int(seat);
}

void InviteFriendsForPerkInterstitial::trackAction(const QJsonObject &properties) const {
    Game::instance().trackerManager->logEvent(AnalyticsConstants::INTERSTITIAL_ACTION_EVENT + (' ' + _interstitial.id) +
                                                  QString::number(_stage.goal),
                                              properties);
}

void InviteFriendsForPerkInterstitial::onButton() {
    _state == State::Reached ? goToShop() : invite();
}

void InviteFriendsForPerkInterstitial::invite() {
    constexpr int MANY = 10;
    Game::instance().friendsController->inviteFacebookFriends(
        _alreadyInvitedNames + _previouslyInvitedNames,
        whileExists(*this, [](auto &page, const FacebookInvitation &invitation) { page.onInvited(invitation); }),
        _stage.goal > MANY ? _stage.goal : -1);
    trackAction();
}

void InviteFriendsForPerkInterstitial::onInvited(const FacebookInvitation &invitation) {
    if (qsizetype(invitation.friends->size()) == invitation.to.size()) {
        const auto known = _alreadyInvitedNames.size();
        for (const auto &person : *invitation.friends)
            if (const QString name = person->getFullName();
                !_alreadyInvitedNames.contains(name) && !_previouslyInvitedNames.contains(name))
                _alreadyInvitedNames << name;
        _alreadyInvited << invitation.to;
        if (_alreadyInvitedNames.size() > known)
            _requests << invitation.requests;
    }
    show(State::Inviting);
    if (_alreadyInvited.size() >= _stage.goal)
        StorageManager::instance().storeObject(CLAIM_KEY,
                                               QJsonObject{{"player", Game::instance().getUserId()},
                                                           {"goal", _stage.goal},
                                                           {"names", QJsonArray::fromStringList(_alreadyInvitedNames)},
                                                           {"recipients", QJsonArray::fromStringList(_alreadyInvited)},
                                                           {"requests", QJsonArray::fromStringList(_requests)}});
}

void InviteFriendsForPerkInterstitial::refresh() {
    const JsonReader claim(StorageManager::instance().loadObject(CLAIM_KEY).toJsonObject());
    if (claim.text("player") != Game::instance().getUserId() || claim.int32("goal") != _stage.goal)
        return; // somebody else's, or rewarded although the answer was lost
    _alreadyInvitedNames = claim.texts("names");
    _alreadyInvited = claim.texts("recipients");
    _requests = claim.texts("requests");
    show(State::Loading);
    const QStringList names = (_previouslyInvitedNames + _alreadyInvitedNames).mid(0, _stage.goal);
    const auto goOn = whileExists(*this, [](auto &page, State state) { page.show(state); });
    Game::instance().shopController->checkAndAllowFreePlaylist(
        _alreadyInvited, _requests,
        [names, goOn](bool isAllowed) {
            StorageManager::instance().storeObject(CLAIM_KEY, QJsonObject());
            if (isAllowed)
                StorageManager::instance().storeText(STORE_KEY, names.join(','));
            goOn(isAllowed ? State::Reached : State::Inviting);
        },
        [goOn] { goOn(State::Inviting); });
}

void InviteFriendsForPerkInterstitial::goToShop() const {
    const Game &game = Game::instance();
    game.shopController->showGenreList("interstitialInviteFriends");
    game.trackerManager->logEvent(AnalyticsConstants::CLAIM_FREE_PLAYLIST_EVENT + (' ' + QString::number(_stage.goal)),
                                  {{"count", _alreadyInvited.size()}});
}

void InviteFriendsForPerkInterstitial::show(State state) {
    const bool isLoading = state == State::Loading;
    _poster->child("loading")->visible = isLoading;
    setTappable(*_poster->child("button"), !isLoading);
    for (const char *part : {"friends", "arrowBack", "arrowNext"})
        if (Node *const view = _poster->child(part))
            view->visible = !isLoading;
    if (!_poster->child("friends"))
        for (Clip *const seat : _seats)
            seat->visible = !isLoading;
    if (state == State::Reached && _state != State::Reached) {
        const Clip &button = *_poster->child<Clip>("button");
        button.child("icon")->visible = false;
        button.child("textfield")->x = 0;
        button.child("textfield")->setWidth(button.canvas().width());
        fill(*_poster, {{"button.textfield", "INVITE_FRIENDS_INTERSTITIAL_SHOP_BUTTON"}});
    }
    _state = state;
    if (isLoading)
        return;
    showSeats();
    showBar();
    if (hasPages() && !_alreadyInvited.isEmpty())
        fill(*_poster, {{"textFriendsInvited", "INVITE_FRIENDS_INTERSTITIAL_NB_FRIENDS_INVITED", "{nbFriends}",
                         QString::number(_alreadyInvited.size())}});
}

void InviteFriendsForPerkInterstitial::showSeats() {
    constexpr QSizeF PICTURE(72, 72);
    for (size_t i = 0; i < _seats.size(); ++i) {
        const int index = indexOf(i);
        Node &holder = *_seats[i]->child("userPic");
        holder.removeChildren();
        _seats[i]->visible = index < _stage.goal;
        if (index >= std::min(_stage.goal, int(_alreadyInvited.size())))
            continue;
        const auto nobody = Clips::make("MaskedDefaultPicture"); // until the picture comes
        nobody->setWidth(PICTURE.width());
        nobody->setHeight(PICTURE.height());
        holder.add(nobody);
        PictureManager::loadPlayerPicture("f_" + _alreadyInvited[index],
                                          Lumo::settings().facebookPicture(_alreadyInvited[index]),
                                          intoHolder(*holder.addNew<Node>(), PICTURE));
    }
}

void InviteFriendsForPerkInterstitial::turnTo(int page) {
    _page = page;
    for (int i = 0; i < PAGES; ++i)
        _poster->child<Clip>("pageDot" + QByteArray::number(i + 1))->gotoAndStop(i == page ? 2 : 1);
    setEnabled(*_poster->child("arrowBack"), page > 0);
    setEnabled(*_poster->child("arrowNext"), page < PAGES - 1);
    showSeats();
}

void InviteFriendsForPerkInterstitial::showBar() {
    Clip *const bar = _poster->child<Clip>("fillUpBar");
    if (!bar)
        return;
    const int invited = int(_alreadyInvited.size());
    bar->gotoAndStop(std::clamp(invited * bar->totalFrames() / _stage.goal, 1, bar->totalFrames()));
    write(*bar, "indicator.label", QString::number(invited));
}
