/*
 * Shows the description, link and picture address as text, to be pinned or dropped.
 */
#include "PlayedPinterest.h"

#include "offerToSend.h"

void PlayedPinterest::createPin(const QString &pictureUrl, const QString &link, const QString &description) {
    offerToSend({.service = "Pinterest", .text = description + '\n' + link + '\n' + pictureUrl, .choices = {"Pin it"}});
}
