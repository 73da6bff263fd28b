#pragma once

#include <cstdint>
#include <string>

/// Logs how much memory its scope has taken and how much the program holds at its end.
class MemoryCheck {
public:
    explicit MemoryCheck(std::string label);
    ~MemoryCheck();
    MemoryCheck(const MemoryCheck&) = delete;

    /// The bytes that the program has allocated and not given back.
    static std::int64_t AllocatedBytes();
    static inline std::int64_t (*TotalMemory)() = AllocatedBytes;

private:
    std::string _label;
    std::int64_t _before;
};
