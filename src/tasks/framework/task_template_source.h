#pragma once

#include "core/base/json_fields.h"

class CellContext;
class CellTaskContext;
class TaskTemplate;

/// Base of every task kind. A kind is saved within its task: its described fields are the
/// parameters it was made with. The functions of its task capture it with Shared(this) and look up
/// cells, societies and definitions by id when they run.
///
/// A kind must be made without arguments too, drawing no random number and touching no cell.
class TaskTemplateSource : public Described {
public:
    virtual TaskTemplate CreateTemplate() = 0;
    /// False when what the kind names (a society, a wonder, a cell) is gone: its task is taken off.
    virtual bool CanRestore() const { return true; }

    BOOST_DESCRIBE_CLASS(TaskTemplateSource, (), (), (), ())
};

/// The saved kind of a task. One that this version cannot make is kept as it was written, and its
/// task stays without abilities.
class TaskKind {
public:
    TaskKind() = default;
    TaskKind(std::shared_ptr<TaskTemplateSource> kind) : _kind(std::move(kind)) {}

    explicit operator bool() const { return _kind != nullptr; }
    TaskTemplateSource* operator->() const { return _kind.get(); }
    /// Null when the kind is of another class.
    template <class T>
    std::shared_ptr<T> As() const
    {
        return std::dynamic_pointer_cast<T>(_kind);
    }

    void Write(Json& to) const;
    void Read(const Json& from);

private:
    std::shared_ptr<TaskTemplateSource> _kind;
    Json _unreadable;
};

template <>
struct JsonOf<TaskKind> {
    static void Write(const TaskKind& value, Json& to) { value.Write(to); }
    static void Read(const Json& from, TaskKind& value) { value.Read(from); }
};
