/*
 * Notes the memory total when constructed, and logs the change and the new total when destroyed.
 */
#include "shell/memory_check.h"

#include "core/base/log.h"

#include <malloc.h>

MemoryCheck::MemoryCheck(std::string label) : _label(std::move(label)), _before(TotalMemory())
{
}

MemoryCheck::~MemoryCheck()
{
    // Whole megabytes, cut toward zero: a growth of 1.9 MB is logged as 1.
    constexpr std::int64_t Megabyte = 1024 * 1024;
    const std::int64_t now = TotalMemory();
    LogMessage(_label + " memory diff: " + std::to_string((now - _before) / Megabyte) + " MB");
    LogMessage(_label + " total memory: " + std::to_string(now / Megabyte) + " MB");
}

std::int64_t MemoryCheck::AllocatedBytes()
{
    // Blocks mapped directly from the system are counted apart from the heap's used bytes, hence
    // the sum.
    const auto heap = mallinfo2();
    return std::int64_t(heap.uordblks + heap.hblkhd);
}
