/*
 * Keeps the texts of all conversations in one stored object, a map from the key of player and
 * opponent to a list. Nothing is cached: reading loads the object anew, and a change writes it
 * back whole.
 */
#include "logic/chat/UnsentTexts.h"

#include "platform/files/StorageManager.h"

namespace {
constexpr auto FILE_URI = "unsentMessages.file";

QVariantMap loadUnsent() {
    return StorageManager::instance().loadObject(FILE_URI).toMap();
}
} // namespace

std::vector<UnsentTexts::Text> UnsentTexts::all() const {
    std::vector<Text> texts;
    const QVariantList list = loadUnsent()[_key].toList();
    for (const QVariant &element : list) {
        const QVariantMap text = element.toMap();
        texts.push_back({text["text"].toString(), text["quizContext"].toString(), text["after"].toDouble()});
    }
    return texts;
}

void UnsentTexts::add(const Text &text) {
    std::vector<Text> texts = all();
    texts.push_back(text);
    store(texts);
}

void UnsentTexts::remove(const Text &text) {
    std::vector<Text> texts = all();
    // Only the first equal text goes, so of two identical ones the other stays. Without a match
    // nothing is written.
    if (const auto found = std::ranges::find(texts, text); found != texts.end()) {
        texts.erase(found);
        store(texts);
    }
}

void UnsentTexts::store(const std::vector<Text> &texts) const {
    // Loaded again in full, or the write below would drop the other conversations.
    QVariantMap ofAll = loadUnsent();
    QVariantList list;
    for (const Text &text : texts)
        list.append(QVariantMap{{"text", text.text}, {"quizContext", text.quizContext}, {"after", text.after}});
    // A conversation without texts loses its key instead of keeping an empty list.
    if (list.isEmpty())
        ofAll.remove(_key);
    else
        ofAll[_key] = list;
    StorageManager::instance().storeObject(FILE_URI, ofAll);
}
