#pragma once

#include <QAbstractListModel>
#include <QMetaProperty>

#include <algorithm>

/// A list for QML that changes row by row: SetRows takes the list as it shall be and reports
/// only what came, went, moved or changed, so delegates stay and can animate. A row is a
/// Q_GADGET with == and a property `key` that tells it from the others; its properties are
/// the roles.
template <class Row>
class RowModel : public QAbstractListModel {
public:
    using QAbstractListModel::QAbstractListModel;

    int rowCount(const QModelIndex& parent = {}) const override { return parent.isValid() ? 0 : int(_rows.size()); }
    QVariant data(const QModelIndex& index, int role) const override
    {
        return Row::staticMetaObject.property(role - Qt::UserRole).readOnGadget(&_rows.at(index.row()));
    }
    QHash<int, QByteArray> roleNames() const override
    {
        QHash<int, QByteArray> names;
        for (int i = 0; i < Row::staticMetaObject.propertyCount(); ++i)
            names[Qt::UserRole + i] = Row::staticMetaObject.property(i).name();
        return names;
    }

    const QList<Row>& Rows() const { return _rows; }
    void SetRows(const QList<Row>& rows)
    {
        for (int i = rowCount() - 1; i >= 0; --i)
            if (!Contains(rows, _rows[i]))
                Remove(i);
        for (int i = 0; i < rows.size(); ++i)
            Place(rows[i], i);
        while (_rows.size() > rows.size())
            Remove(rowCount() - 1);
    }

private:
    static auto IsSame(const Row& one)
    {
        return [&one](const Row& other) { return one.key == other.key; };
    }
    static bool Contains(const QList<Row>& rows, const Row& row)
    {
        return std::any_of(rows.begin(), rows.end(), IsSame(row));
    }
    void Remove(int i)
    {
        beginRemoveRows({}, i, i);
        _rows.removeAt(i);
        endRemoveRows();
    }
    void Place(const Row& row, int i)
    {
        const int from = int(std::find_if(_rows.begin() + i, _rows.end(), IsSame(row)) - _rows.begin());
        if (from == _rows.size()) {
            beginInsertRows({}, i, i);
            _rows.insert(i, row);
            endInsertRows();
            return;
        }
        if (from != i) {
            beginMoveRows({}, from, from, {}, i);
            _rows.move(from, i);
            endMoveRows();
        }
        if (_rows[i] != row) {
            _rows[i] = row;
            emit dataChanged(index(i), index(i));
        }
    }

    QList<Row> _rows;
};
