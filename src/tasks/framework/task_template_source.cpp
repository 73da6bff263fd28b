/*
 * Saves and loads the kind of a task, keeping the Json of one that cannot be read and writing it
 * back as it came.
 */
#include "tasks/framework/task_template_source.h"

#include "core/base/describe.h"
#include "core/base/log.h"

template const ClassInfo& ClassOf<TaskTemplateSource>();

void TaskKind::Write(Json& to) const
{
    if (_kind)
        WriteObject(_kind.get(), to);
    else
        to = _unreadable;
}

void TaskKind::Read(const Json& from)
{
    _unreadable = nullptr;
    try {
        JsonOf<std::shared_ptr<TaskTemplateSource>>::Read(from, _kind);
    } catch (const FormatError& error) {
        // Write falls back on the kept Json only while _kind is null.
        _kind = nullptr;
        _unreadable = from;
        LogError(std::string("Cannot restore the kind of a task: ") + error.what());
    }
}
