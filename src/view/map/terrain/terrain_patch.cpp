/*
 * Turns the bytes of a terrain file into TerrainInfo records and back, in MessagePack. ReadTerrain
 * first unpacks an LZ4 block if the file is wrapped in one; then the Read overloads call one
 * another down the record, fed by a Reader that consumes the bytes from front to back. Writer does
 * the reverse. Fields have no names in the file, just positions, so the case numbers in Read and
 * the order in Write must match.
 */
#include "view/map/terrain/terrain_patch.h"

#include <lz4hc.h>

#include <algorithm>
#include <bit>
#include <cstdint>
#include <utility>

namespace {

constexpr int CompressedType = 99;
constexpr std::size_t ShortestCompressed = 64;
constexpr std::size_t MaxSize = 64 << 20;

enum class Kind { Nil, Integer, Text, Array, Map, Extension, Other };

/// One element of MessagePack.
struct Element {
    ::Kind Kind = Kind::Other;
    std::int64_t Number = 0; // its value, the number of its elements or the type of an extension
    std::string_view Bytes{};
};

/// Reads bytes from outside: every length is compared with what is there before it is used.
class Reader {
public:
    // Keeps a view and copies nothing, so the bytes must outlive the reader and the elements taken
    // from it.
    explicit Reader(std::string_view bytes) : _rest(bytes) {}

    std::string_view Rest() const { return _rest; }

    Element Next()
    {
        // The first byte gives the kind and often the value too. The tests rise through its range,
        // so each relies on those before it having taken the lower forms.
        const auto form = std::uint8_t(Take(1)[0]);
        if (form < 0x80 || form >= 0xe0)
            return {Kind::Integer, std::int8_t(form)};
        if (form < 0x90)
            return {Kind::Map, form - 0x80};
        if (form < 0xa0)
            return {Kind::Array, form - 0x90};
        if (form < 0xc0)
            return {Kind::Text, 0, Take(form - 0xa0)};
        if (form == 0xc0)
            return {Kind::Nil};
        if (form < 0xc4) // flags
            return {};
        if (form < 0xc7) // bytes
            return {Kind::Other, 0, Take(Number(form - 0xc4))};
        if (form < 0xca)
            return Extension(Number(form - 0xc7));
        if (form < 0xcc) // real numbers
            return {Kind::Other, 0, Take(form == 0xca ? 4 : 8)};
        // A number above INT64_MAX is cut down to it, so that NextInteger rejects it instead of
        // seeing a negative one.
        if (form < 0xd0)
            return {Kind::Integer, std::int64_t(std::min<std::uint64_t>(Number(form - 0xcc), INT64_MAX))};
        if (form < 0xd4) {
            // Fills the upper bits with the sign: for one byte 56 bits are unused, so 0x9c is
            // shifted to the top and back down to become -100.
            const int unused = 64 - (8 << (form - 0xd0));
            return {Kind::Integer, std::int64_t(Number(form - 0xd0) << unused) >> unused};
        }
        if (form < 0xd9)
            return Extension(1u << (form - 0xd4));
        if (form < 0xdc)
            return {Kind::Text, 0, Take(Number(form - 0xd9))};
        // Odd forms, 0xdd and 0xdf, have a length of four bytes, even ones a length of two.
        return {form < 0xde ? Kind::Array : Kind::Map, std::int64_t(Number(form % 2 + 1))};
    }

    Element Next(Kind expected)
    {
        const Element element = Next();
        if (element.Kind != expected)
            throw TerrainError("a value of the terrain file is of the wrong kind");
        return element;
    }

    int NextInteger()
    {
        const std::int64_t number = Next(Kind::Integer).Number;
        if (!std::in_range<int>(number))
            throw TerrainError("a number of the terrain file is too large");
        return int(number);
    }

    /// Most of a file is these, so they go the short way.
    float NextReal()
    {
        if (Take(1)[0] != '\xca')
            throw TerrainError("a value of the terrain file is of the wrong kind");
        return std::bit_cast<float>(std::uint32_t(Number(2)));
    }

    /// The number of elements that follow; each of them takes a byte at least.
    std::size_t NextArray() { return Fitting(Next(Kind::Array).Number); }

    bool SkipNil()
    {
        const bool isNil = _rest.starts_with('\xc0');
        _rest.remove_prefix(isNil);
        return isNil;
    }

    /// Passes over one element with all that it holds.
    void Skip()
    {
        // Counts the elements still owed instead of calling itself, so deep nesting costs no
        // stack. For [1, [2, 3]] left goes 1, 2, 1, 2, 1, 0. An owed element takes at least a
        // byte, so Fitting rejects a count that the rest cannot hold.
        for (std::uint64_t left = 1; left > 0;) {
            const Element element = Next();
            if (element.Kind == Kind::Array || element.Kind == Kind::Map)
                left += element.Number * (element.Kind == Kind::Map ? 2 : 1);
            left = Fitting(left - 1);
        }
    }

private:
    std::size_t Fitting(std::uint64_t count) const
    {
        if (count > _rest.size())
            throw TerrainError("the terrain file ends too early");
        return count;
    }

    std::string_view Take(std::uint64_t count)
    {
        const std::string_view taken = _rest.substr(0, Fitting(count));
        _rest.remove_prefix(count);
        return taken;
    }

    /// A number of 1, 2, 4 or 8 bytes, as 0 to 3 says.
    std::uint64_t Number(int length)
    {
        // The highest byte comes first: 0x01 0x2c gives 1 * 256 + 44 = 300.
        std::uint64_t number = 0;
        for (const char byte : Take(1u << length))
            number = number << 8 | std::uint8_t(byte);
        return number;
    }

    Element Extension(std::uint64_t length)
    {
        const auto type = std::int8_t(Number(0));
        return {Kind::Extension, type, Take(length)};
    }

    std::string_view _rest;
};

void Read(Reader& from, int& value)
{
    value = from.NextInteger();
}

void Read(Reader& from, float& value)
{
    value = from.NextReal();
}

void Read(Reader& from, std::string& value)
{
    if (!from.SkipNil())
        value = from.Next(Kind::Text).Bytes;
}

template <class T>
void Read(Reader& from, SampleGrid<T>& grid, int dimensions = 2)
{
    if (from.SkipNil())
        return;
    // The array holds the rows, the columns, with three dimensions the layers, and then the array
    // of samples.
    if (from.NextArray() != std::size_t(dimensions) + 1)
        throw TerrainError(dimensions == 2 ? "Invalid T[,] format" : "Invalid T[,,] format");
    grid.Rows = from.NextInteger();
    grid.Columns = from.NextInteger();
    if (dimensions == 3)
        grid.Layers = from.NextInteger();
    const std::size_t size = from.NextArray();
    // Signs are tested too, as -2 by -3 would also give 6. Rows by columns must fit an int, so
    // that the product with the layers cannot overflow 64 bits. Two rows, three columns and nine
    // layers need 54 samples.
    const std::int64_t samples = std::int64_t(grid.Rows) * grid.Columns;
    if (std::min({grid.Rows, grid.Columns, grid.Layers}) < 0 || !std::in_range<int>(samples)
        || std::cmp_not_equal(samples * grid.Layers, size))
        throw TerrainError("the terrain file has more or fewer samples than it says");
    grid.Values.resize(size);
    for (T& value : grid.Values)
        Read(from, value);
}

void Read(Reader& from, TreeInfo& tree)
{
    // Positions 0 to 10 and those after 16 are skipped; a shorter array leaves the remaining
    // fields at their defaults.
    const std::size_t size = from.NextArray();
    for (std::size_t position = 0; position < size; ++position)
        switch (position) {
        case 11:
            Read(from, tree.PrototypeIndex);
            break;
        case 12:
            Read(from, tree.X);
            break;
        case 13:
            Read(from, tree.Y);
            break;
        case 14:
            Read(from, tree.Height);
            break;
        case 15:
            Read(from, tree.WidthScale);
            break;
        case 16:
            Read(from, tree.HeightScale);
            break;
        default:
            from.Skip();
        }
}

/// A missing record is left out.
template <class T>
void Read(Reader& from, std::vector<T>& list)
{
    if (from.SkipNil())
        return;
    for (std::size_t left = from.NextArray(); left > 0; --left)
        if (!from.SkipNil())
            Read(from, list.emplace_back());
}

void Read(Reader& from, TerrainInfo& look)
{
    const std::size_t size = from.NextArray();
    for (std::size_t position = 0; position < size; ++position)
        switch (position) {
        case 0:
            Read(from, look.TerrainId);
            break;
        case 1:
            Read(from, look.X);
            break;
        case 2:
            Read(from, look.Y);
            break;
        case 3:
            Read(from, look.Width);
            break;
        case 4:
            Read(from, look.Height);
            break;
        case 5:
            Read(from, look.AlphaMap, 3);
            break;
        case 6:
            Read(from, look.HeightMap);
            break;
        case 7:
            Read(from, look.Trees);
            break;
        case 8:
            Read(from, look.Details);
            break;
        default:
            from.Skip();
        }
}

std::string Expand(std::string_view body)
{
    Reader reader(body);
    // The body starts with the size of the text as a MessagePack integer; the bare LZ4 block
    // follows.
    const int size = reader.NextInteger();
    const std::string_view block = reader.Rest();
    if (size < 0 || std::max<std::size_t>(size, block.size()) > MaxSize)
        throw TerrainError("the terrain file is too large");
    std::string text(size, '\0');
    // The result is negative for a broken block; one that yields fewer bytes than stated is
    // refused as well.
    if (LZ4_decompress_safe(block.data(), text.data(), int(block.size()), size) != size)
        throw TerrainError("the terrain file is damaged");
    return text;
}

/// Writes every value in its shortest form.
class Writer {
public:
    std::string Text;

    void Put(int form) { Text += char(form); }
    void Put(int form, std::uint32_t number, int bytes)
    {
        Put(form);
        // Highest byte first, as Number reads it: 300 in two bytes goes out as 1 and 44, since Put
        // keeps the low eight bits.
        for (int shift = 8 * (bytes - 1); shift >= 0; shift -= 8)
            Put(int(number >> shift));
    }

    void Write(int value)
    {
        // From -32 to 127 the number is its own form. Beyond that the width follows the value: 200
        // gives 0xcc 0xc8, and -100 gives 0xd0 0x9c, the low byte of its two's complement.
        if (value >= -32 && value < 128)
            Put(value);
        else if (value >= 0)
            value < 1 << 8 ? Put(0xcc, value, 1) : value < 1 << 16 ? Put(0xcd, value, 2) : Put(0xce, value, 4);
        else
            value >= INT8_MIN ? Put(0xd0, value, 1) : value >= INT16_MIN ? Put(0xd1, value, 2) : Put(0xd2, value, 4);
    }

    // Five bytes even for whole numbers, since NextReal takes no other form.
    void Write(float value) { Put(0xca, std::bit_cast<std::uint32_t>(value), 4); }

    void Write(const std::string& value)
    {
        const auto size = std::uint32_t(value.size());
        size < 32 ? Put(int(0xa0 + size)) : size < 1 << 8 ? Put(0xd9, size, 1) : Put(0xdb, size, 4);
        Text += value;
    }

    void WriteSize(std::size_t size)
    {
        size < 16 ? Put(int(0x90 + size)) : size < 1 << 16 ? Put(0xdc, size, 2) : Put(0xdd, size, 4);
    }

    template <class T>
    void Write(const SampleGrid<T>& grid, int dimensions = 2)
    {
        WriteSize(dimensions + 1);
        Write(grid.Rows);
        Write(grid.Columns);
        if (dimensions == 3)
            Write(grid.Layers);
        WriteAll(grid.Values);
    }

    template <class T>
    void WriteAll(const T& list)
    {
        WriteSize(list.size());
        for (const auto& item : list)
            Write(item);
    }

    void Write(const TreeInfo& tree)
    {
        Put(0xdc, 17, 2);
        // Nil for positions 0 to 10, so the prototype lands on 11, where Read looks for it; the
        // five real numbers follow at 12 to 16.
        Text.append(11, '\xc0');
        Write(tree.PrototypeIndex);
        for (const float value : {tree.X, tree.Y, tree.Height, tree.WidthScale, tree.HeightScale})
            Write(value);
    }

    void Write(const TerrainInfo& look)
    {
        WriteSize(9);
        Write(look.TerrainId);
        for (const int value : {look.X, look.Y, look.Width, look.Height})
            Write(value);
        Write(look.AlphaMap, 3);
        Write(look.HeightMap);
        WriteAll(look.Trees);
        WriteAll(look.Details);
    }
};

}

std::vector<TerrainInfo> ReadTerrain(std::string_view file)
{
    // Declared out here because file may become a view of it and is read until the end.
    std::string text;
    // Looks at the first element with a reader of its own, so a plain file is read from its start
    // again below. An empty file throws here.
    if (const Element first = Reader(file).Next(); first.Kind == Kind::Extension && first.Number == CompressedType)
        file = text = Expand(first.Bytes);
    Reader reader(file);
    std::vector<TerrainInfo> looks;
    Read(reader, looks);
    return looks;
}

std::string WriteTerrain(std::span<const TerrainInfo> looks)
{
    Writer plain;
    plain.WriteAll(looks);
    const int size = int(plain.Text.size());
    // ReadTerrain tells the two forms apart by their first element, a list here and an extension
    // otherwise.
    if (plain.Text.size() < ShortestCompressed)
        return plain.Text;

    std::string block(LZ4_compressBound(size), '\0');
    block.resize(LZ4_compress_HC(plain.Text.data(), block.data(), size, int(block.size()), LZ4HC_CLEVEL_MAX));
    Writer file;
    // The extension's length counts the five bytes of the size, 0xd2 and four more, besides the
    // block: a block of 300 gives 305. The size therefore goes out at full width and not through
    // Write, whose length varies.
    file.Put(0xc9, std::uint32_t(block.size()) + 5, 4);
    file.Put(CompressedType);
    file.Put(0xd2, size, 4);
    return file.Text + block;
}
