#pragma once

#include "tasks/framework/task_template.h"

/// Puts a task of the kind of that name on the cell, made with those saved fields. A kind that this version of the
/// game lacks is passed over.
inline void CreateListedTask(std::string_view kind, CellContext& cell, const TaskTemplate::Initializer& initialize = {},
                             boost::json::object fields = {})
{
    if (!FindClass(kind))
        return;
    fields["$type"] = kind;
    TaskTemplate::CreateTaskFrom(FromJson<std::shared_ptr<TaskTemplateSource>>(fields), cell, initialize);
}
