#pragma once
#include "logic/texts/TextFiles.h"

#include <map>
#include <QStringList>

class Text;

// The texts of the game in the player's language. `assets/texts/` holds them: a folder for each language,
// in it a file for each area of the game.
class TranslationManager {
public:
    inline static const QString DEFAULT_LOCALE = "en";
    // In the order in which players choose from them.
    static const QStringList SUPPORTED_LOCALE;
    // How the people there call them.
    static const std::map<QString, QString> LOCALE_NAMES, COUNTRY_NAMES;

    // Texts on the display stay as they are. A language that the game does not speak becomes English.
    static void importTextForLocale(const QString &code);
    static QString getCurrentLocale();

    // In English when the language lacks it. Callers fill in its {placeholders}.
    static QString getText(const QString &key);
    // A label and what it tells, such as "Cast: Hester Vane", with the colon of the language.
    static QString getLabelledText(const QString &key, const QString &value);
    // A text for a mail, in which "\n" stands for a line break.
    static QString getEmailText(const QString &key);

    static void setText(Text *field, const QString &key, const QString &placeholder = {},
                        const QString &replacement = {});
    static void setTextAndReduceSizeIfWidthTooBig(Text *field, const QString &key);
    static void setTextAndReduceSizeIfHeightTooBig(Text *field, const QString &key);

private:
    friend class World;
    TranslationManager();
    static TranslationManager &instance();

    QString _locale = DEFAULT_LOCALE;
    const Texts _englishTexts;
    Texts _texts;
};
