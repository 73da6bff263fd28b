#pragma once

#include "core/base/context.h"
#include "core/base/model.h"

/// One entry of a resource's ledger: what its owner adds to or takes from the resource each
/// turn.
class Source : public Model {
public:
    Source() = default;
    Source(const Guid& owner, std::string_view typeId) : SourceID(owner), SourceTypeId(typeId) {}

    Guid SourceID{}; // the owner; the line's key in the ledger
    std::string SourceTypeId;
    float ProdBuff = 1, ConsBuff = 1; // factors on the line's source type
    float Consumption = 0, Production = 0;
    float GlobalProdBuff = 1, GlobalConsBuff = 1; // factors on the whole resource
    /// A locked line counts for nothing, but its factors still apply.
    bool Locked = false;

    BOOST_DESCRIBE_CLASS(Source, (Model),
                         (SourceID, SourceTypeId, ProdBuff, ConsBuff, Consumption, Production, GlobalProdBuff,
                          GlobalConsBuff, Locked),
                         (), ())
};

/// A row of the table "source_types".
class STConfig {
public:
    std::string ID;
    int OrderId = 0;
    std::string Description;

    BOOST_DESCRIBE_CLASS(STConfig, (), (ID, OrderId, Description), (), ())
};

/// Groups the lines of a ledger for its sums and for the resource panel. The table is filled
/// at its first use and lives as long as the program.
class SourceType {
public:
    std::string ID;
    int OrderId = 0;
    std::string Description;

    /// Null for an empty or unknown id.
    static const SourceType* GetByID(std::string_view id);
    /// By ascending OrderId.
    static const std::vector<const SourceType*>& GetAll();
    /// Without those ids, in the order of the table's rows.
    static std::vector<const SourceType*> GetAll(const std::vector<std::string_view>& ignore);

    /// The place in GetAll, for tables by type.
    std::size_t Index = 0;
};

class SourceContext : public Context {
public:
    explicit SourceContext(std::shared_ptr<Source> source);
    /// A new line for that owner, which still has to be added to a resource.
    static std::shared_ptr<SourceContext> Create(const Model& owner, std::string_view typeId);

    Guid ModelID() const override { return _source->ModelID(); }
    const std::shared_ptr<Source>& Record() const { return _source; }

    const Guid& SourceID() const { return _source->SourceID; }
    /// The owner; null when it no longer exists.
    std::shared_ptr<::Model> Model() const { return ::Model::GetByID(_source->SourceID); }
    /// Null when the table has no such type.
    const ::SourceType* SourceType() const { return _sourceType; }
    void SetSourceTypeId(std::string_view typeId);

    float Production() const { return _source->Production; }
    float Consumption() const { return _source->Consumption; }
    /// A change too small to matter is neither stored nor told.
    void SetProduction(float value);
    void SetConsumption(float value);

    float ProdBuff() const { return _source->ProdBuff; }
    void SetProdBuff(float value) { Store(&Source::ProdBuff, value); }
    float ConsBuff() const { return _source->ConsBuff; }
    void SetConsBuff(float value) { Store(&Source::ConsBuff, value); }
    float GlobalProdBuff() const { return _source->GlobalProdBuff; }
    void SetGlobalProdBuff(float value) { Store(&Source::GlobalProdBuff, value); }
    float GlobalConsBuff() const { return _source->GlobalConsBuff; }
    void SetGlobalConsBuff(float value) { Store(&Source::GlobalConsBuff, value); }
    bool Locked() const { return _source->Locked; }
    void SetLocked(bool value) { Store(&Source::Locked, value); }

private:
    template <class T>
    void Store(T Source::*field, std::type_identity_t<T> value)
    {
        (*_source).*field = value;
        NotifySubscribers();
    }

    std::shared_ptr<Source> _source;
    const ::SourceType* _sourceType;
};
