/*
 * Builds a dialog from a Sheet, shows it without blocking, and turns the way it closes into a
 * SheetAnswer. Each button ends the dialog with a number of its own, and the finished handler
 * translates that number and calls the answer later. Several sheets can be open at once.
 */
#include "Sheets.h"

#include "platform/net/Picture.h"

#include <QApplication>
#include <QCheckBox>
#include <QDialog>
#include <QDialogButtonBox>
#include <QLabel>
#include <QPushButton>
#include <QScrollArea>
#include <QVBoxLayout>

namespace {

constexpr int WIDTH = 360, PICTURE_HEIGHT = 240;

// Plain text keeps Qt from reading titles or names with angle brackets as markup.
QLabel *plainText(const QString &text) {
    auto *label = new QLabel(text);
    label->setTextFormat(Qt::PlainText);
    label->setWordWrap(true);
    return label;
}

QLabel *preview(const Sheet &sheet) {
    auto *label = new QLabel;
    label->setAlignment(Qt::AlignCenter);
    // A picture may arrive after the sheet has closed and its label is gone, so the label is held
    // by a QPointer. A null picture leaves the label as it is.
    const auto show = [label = QPointer(label)](const QImage &picture) {
        if (label && !picture.isNull())
            label->setPixmap(QPixmap::fromImage(
                picture.scaled(QSize(WIDTH, PICTURE_HEIGHT), Qt::KeepAspectRatio, Qt::SmoothTransformation)));
    };
    show(sheet.picture);
    if (!sheet.pictureUrl.isEmpty()) {
        // Keeps the room free, so that the buttons don't jump when the picture comes.
        label->setMinimumHeight(PICTURE_HEIGHT);
        loadPicture(sheet.pictureUrl, [show](const QImage &picture, const QString &) { show(picture); });
    }
    return label;
}

QScrollArea *listOf(const std::vector<QCheckBox *> &people) {
    auto *list = new QWidget;
    auto *rows = new QVBoxLayout(list);
    for (QCheckBox *person : people)
        rows->addWidget(person);
    auto *area = new QScrollArea;
    area->setWidget(list);
    area->setWidgetResizable(true);
    return area;
}

// Not the active window: right after a sheet has closed there is none, and the next one could lie behind the game.
QWidget *gameWindow() {
    // Skipping dialogs keeps one sheet from becoming the parent of the next, which would be
    // deleted along with it.
    for (QWidget *const window : QApplication::topLevelWidgets())
        if (window->isVisible() && !qobject_cast<QDialog *>(window))
            return window;
    return nullptr;
}

} // namespace

Sheets::Sheets() = default;
Sheets::~Sheets() {
    // A dialog that was closed or went with its parent has left a null pointer here, and deleting
    // null does nothing.
    for (const QPointer<QDialog> &dialog : _open)
        delete dialog;
}

void Sheets::ask(const Sheet &sheet, Answer answer) {
    // Closed dialogs delete themselves, so their empty pointers are cleared out before a new one
    // is added.
    std::erase_if(_open, [](const auto &dialog) { return !dialog; });
    auto *const dialog = new QDialog(gameWindow());
    dialog->setAttribute(Qt::WA_DeleteOnClose);
    dialog->setAttribute(Qt::WA_QuitOnClose, false); // the game ends with its own window
    _open.emplace_back(dialog);
    dialog->setWindowTitle(sheet.service);
    dialog->setMinimumWidth(WIDTH);
    auto *column = new QVBoxLayout(dialog);
    column->addWidget(plainText(sheet.text));
    if (!sheet.picture.isNull() || !sheet.pictureUrl.isEmpty())
        column->addWidget(preview(sheet));
    std::vector<QCheckBox *> people;
    for (const QString &name : sheet.people)
        people.push_back(new QCheckBox(name));
    if (!people.empty())
        column->addWidget(listOf(people));

    // The dialog's own result is the choice, counted from 1, as 0 is what closing the window gives.
    constexpr int CANCELLED = 0, FAILED = -1, SILENT = -2;
    auto *buttons = new QDialogButtonBox(Qt::Vertical);
    const auto addButton = [&](const QString &text, int result) {
        auto *button = buttons->addButton(text, QDialogButtonBox::ActionRole);
        QObject::connect(button, &QPushButton::clicked, dialog, [dialog, result] { dialog->done(result); });
        return button;
    };
    // The first choice ends with 1 and is reported as choice 0, the second with 2 as choice 1.
    // After Cancel or a failure the choice is negative and must not be used as an index.
    for (int i = 0; i < sheet.choices.size(); ++i)
        addButton(sheet.choices[i], i + 1);
    addButton("Cancel", CANCELLED);
    addButton("Let it fail", FAILED)->setFlat(true);
    addButton("Never answer", SILENT)->setFlat(true);
    column->addWidget(buttons);

    QObject::connect(dialog, &QDialog::finished, dialog, [answer = std::move(answer), people](int result) {
        // The window closes, but the answer is never called, so callers must not depend on hearing
        // back.
        if (result == SILENT)
            return;
        SheetAnswer chosen{.ending = result == FAILED      ? SheetAnswer::Failed
                                     : result == CANCELLED ? SheetAnswer::Cancelled
                                                           : SheetAnswer::Chosen,
                           .choice = result - 1};
        // The ticks are read while the boxes still exist, and are passed on after a cancel or
        // failure as well.
        for (int i = 0; i < int(people.size()); ++i)
            if (people[i]->isChecked())
                chosen.people.push_back(i);
        later(answer, chosen); // the game goes on when the window is gone
    });
    dialog->show(); // the game can still be closed
}
