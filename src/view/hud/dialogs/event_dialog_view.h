#pragma once

#include "shell/common/context_view.h"
#include "shell/common/row_model.h"

#include <QUrl>

struct EventDialog;

struct AnswerRow {
    Q_GADGET
    Q_PROPERTY(int key MEMBER key)
    Q_PROPERTY(QString words MEMBER words)
    Q_PROPERTY(QString outcome MEMBER outcome)
    Q_PROPERTY(bool isLocked MEMBER isLocked)
public:
    int key = 0;
    QString words, outcome;
    bool isLocked = false;

    bool operator==(const AnswerRow&) const = default;
};

/// The dialog of an event that is on screen.
class EventDialogView : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isShown MEMBER _isShown NOTIFY changed)
    Q_PROPERTY(QString header MEMBER _header NOTIFY changed)
    Q_PROPERTY(QString message MEMBER _message NOTIFY changed)
    /// The painting, and figures on a clear ground over it: all across, or two sides that face each other.
    Q_PROPERTY(QUrl fresco MEMBER _fresco NOTIFY changed)
    Q_PROPERTY(QUrl figures MEMBER _figures NOTIFY changed)
    Q_PROPERTY(QUrl leftSide MEMBER _leftSide NOTIFY changed)
    Q_PROPERTY(QUrl rightSide MEMBER _rightSide NOTIFY changed)
    /// Width by height; 0 without a picture.
    Q_PROPERTY(qreal frescoShape MEMBER _frescoShape NOTIFY changed)
    Q_PROPERTY(bool isFrescoBeside MEMBER _isFrescoBeside NOTIFY changed)
    Q_PROPERTY(QAbstractItemModel* answers READ Answers CONSTANT)
    Q_PROPERTY(bool hasCloseButton MEMBER _hasCloseButton NOTIFY changed)
    Q_PROPERTY(bool canClose MEMBER _canClose NOTIFY changed)
public:
    explicit EventDialogView(QObject* parent = nullptr);

    QAbstractItemModel* Answers() { return &_answers; }

    Q_INVOKABLE void answer(int index);
    Q_INVOKABLE void pressClose();
    Q_INVOKABLE void pressRedCross();
    Q_INVOKABLE void pressEscape();

signals:
    /// The next one may be there before the screen is drawn again.
    void hidden();
    /// An answer was pressed, and the game does not know it yet.
    void answering();

protected:
    void UpdateState() override;
    /// A layout with a sheet of its own has a view of its own.
    virtual bool IsMine(const EventDialog& dialog) const;
    virtual void ChoosePictures(const EventDialog& dialog);
    static QUrl FrescoNamed(const std::string& name);

    QUrl _fresco, _figures;

private:
    /// The second half of a double click on the dialog before is not.
    bool IsPressMeant() const;

    const EventDialog* _page = nullptr; // only to tell it from the next
    bool _isShown = false;
    QString _header, _message;
    QUrl _leftSide, _rightSide;
    qreal _frescoShape = 0;
    bool _isFrescoBeside = false;
    double _hiddenAt = -1; // long ago
    RowModel<AnswerRow> _answers;
    bool _hasCloseButton = false, _canClose = false;
};
