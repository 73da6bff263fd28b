#pragma once

#include "core/base/ordered_map.h"

#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

/// Contexts kept in step with the saved containers of their records: what is added, replaced
/// or removed here is so in the saved game at once. A context names its record with Record().

/// Over a saved list, in its order.
template <class TContext, class TModel>
class ContextList {
public:
    using Item = std::shared_ptr<TContext>;

    explicit ContextList(std::vector<std::shared_ptr<TModel>>& records) : _records(records) {}
    ContextList(const ContextList&) = delete;

    /// Wraps the records that are there already. Called once.
    void Sync(auto makeContext)
    {
        for (const auto& record : std::vector(_records))
            _items.push_back(makeContext(record));
    }

    auto begin() const { return _items.begin(); }
    auto end() const { return _items.end(); }
    std::size_t size() const { return _items.size(); }
    bool empty() const { return _items.empty(); }
    const Item& operator[](std::size_t index) const { return _items[index]; }
    const std::vector<Item>& Items() const { return _items; }

    void Add(Item context) { Insert(_items.size(), std::move(context)); }
    void Insert(std::size_t index, Item context)
    {
        _records.insert(_records.begin() + std::min(index, _records.size()), context->Record());
        _items.insert(_items.begin() + index, std::move(context));
    }
    /// False when it was not here.
    bool Remove(const TContext& context)
    {
        const auto found = std::ranges::find(_items, &context, &Item::get);
        if (found == _items.end())
            return false;
        const Item removed = *found; // it may die with its place
        if (const auto record = std::ranges::find(_records, removed->Record()); record != _records.end())
            _records.erase(record);
        _items.erase(found);
        return true;
    }
    void Clear()
    {
        _records.clear();
        _items.clear();
    }

private:
    std::vector<std::shared_ptr<TModel>>& _records;
    std::vector<Item> _items;
};

/// By key, over a saved list, and always in its order: a load must not change who comes first.
template <class Key, class TContext, class TModel>
class ContextDictionary {
public:
    using Item = std::shared_ptr<TContext>;

    explicit ContextDictionary(std::vector<std::shared_ptr<TModel>>& records) : _records(records) {}
    ContextDictionary(const ContextDictionary&) = delete;

    void Sync(auto getKey, auto makeContext)
    {
        for (const auto& record : std::vector(_records))
            Store(getKey(*record), makeContext(record));
    }

    /// Null when the key is absent.
    TContext* Find(const auto& key) const
    {
        const auto slot = FindSlot(key);
        return slot == _slots.end() ? nullptr : slot->second.get();
    }
    /// The same for those who keep it.
    Item FindItem(const auto& key) const
    {
        const auto slot = FindSlot(key);
        return slot == _slots.end() ? nullptr : slot->second;
    }
    bool ContainsKey(const auto& key) const { return Find(key); }
    std::size_t size() const { return _slots.size(); }

    /// Adds the context or puts it in the place of the one under its key.
    void Set(const Key& key, Item context)
    {
        const TContext* old = Find(key);
        if (const auto place = old ? std::ranges::find(_records, old->Record()) : _records.end();
            place != _records.end())
            *place = context->Record();
        else
            _records.push_back(context->Record());
        Store(key, std::move(context));
    }
    bool Remove(const Key& key)
    {
        const auto slot = FindSlot(key);
        if (slot == _slots.end())
            return false;
        const Item removed = slot->second;
        RemoveRecord(*removed);
        _slots.erase(slot);
        return true;
    }

    /// The contexts in order; a copy, so that they may come and go during the walk.
    std::vector<Item> Values() const
    {
        std::vector<Item> values;
        values.reserve(size());
        for (const auto& [key, context] : _slots)
            values.push_back(context);
        return values;
    }
    /// The same without a copy, for walks that change nothing.
    void ForEach(auto visit) const
    {
        for (const auto& [key, context] : _slots)
            visit(*context);
    }

private:
    using Slots = std::vector<std::pair<Key, Item>>;

    auto FindSlot(const auto& key) const
    {
        return std::ranges::find_if(_slots, [&](const auto& slot) { return slot.first == key; });
    }
    auto FindSlot(const auto& key)
    {
        return std::ranges::find_if(_slots, [&](const auto& slot) { return slot.first == key; });
    }
    void Store(const Key& key, Item context)
    {
        if (const auto slot = FindSlot(key); slot != _slots.end())
            slot->second = std::move(context);
        else
            _slots.emplace_back(key, std::move(context));
    }
    void RemoveRecord(const TContext& context)
    {
        if (const auto record = std::ranges::find(_records, context.Record()); record != _records.end())
            _records.erase(record);
    }

    std::vector<std::shared_ptr<TModel>>& _records;
    Slots _slots;
};

/// By key, over a saved map with the same keys.
template <class TContext, class TModel>
class ContextDictionaryToDictionary {
public:
    using Item = std::shared_ptr<TContext>;

    explicit ContextDictionaryToDictionary(OrderedMap<std::string, std::shared_ptr<TModel>>& records)
        : _records(records)
    {
    }
    ContextDictionaryToDictionary(const ContextDictionaryToDictionary&) = delete;

    void Sync(auto makeContext)
    {
        for (const auto& [key, record] : _records)
            _items[key] = makeContext(record);
    }

    auto begin() const { return _items.begin(); }
    auto end() const { return _items.end(); }
    std::size_t size() const { return _items.size(); }
    TContext* Find(std::string_view key) const
    {
        const auto found = _items.find(key);
        return found == _items.end() ? nullptr : found->second.get();
    }
    void Set(const std::string& key, Item context)
    {
        _records[key] = context->Record();
        _items[key] = std::move(context);
    }
    void Clear()
    {
        _records.clear();
        _items.clear();
    }

private:
    OrderedMap<std::string, std::shared_ptr<TModel>>& _records;
    OrderedMap<std::string, Item> _items;
};
