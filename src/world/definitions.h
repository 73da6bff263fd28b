#pragma once

#include "core/base/context.h"
#include "core/base/model.h"

#include <functional>

/// A people's figures: the heads that its workers and warriors are drawn with.
class Race : public Described {
public:
    std::string Id, Name, Description;
    std::vector<std::string> Heads, WarriorHeads;

    BOOST_DESCRIBE_CLASS(Race, (), (Id, Name, Description, Heads, WarriorHeads), (), ())
};

/// A region of the land map is one of its cells.
class Region : public Model {
public:
    std::string Id, Title;
    /// The region is cut off when all of these are blocked.
    std::vector<std::string> BlockedBy;

    BOOST_DESCRIBE_CLASS(Region, (Model), (Id, Title, BlockedBy), (), ())
};

class Direction : public Model {
public:
    std::string ID, ExploreMessage, ControlMessage;

    BOOST_DESCRIBE_CLASS(Direction, (Model), (ID, ExploreMessage, ControlMessage), (), ())
};

class DirectionContext : public Context {
public:
    explicit DirectionContext(std::shared_ptr<Direction> direction) : _direction(std::move(direction)) {}

    Guid ModelID() const override { return _direction->ModelID(); }
    const std::string& ID() const { return _direction->ID; }
    const std::string& ExploreMessage() const { return _direction->ExploreMessage; }
    const std::string& ControlMessage() const { return _direction->ControlMessage; }

private:
    std::shared_ptr<Direction> _direction;
};

/// Changes a value by an input that is asked for at every use.
template <class T>
class PropertyModifier {
public:
    explicit PropertyModifier(std::function<T()> value) : GetValue(std::move(value)) {}
    virtual ~PropertyModifier() = default;
    virtual T Apply(T beforeValue) const = 0;

    std::function<T()> GetValue;
};

class Percetnage : public PropertyModifier<float> {
public:
    using PropertyModifier::PropertyModifier;
    float Apply(float beforeValue) const override { return GetValue() * beforeValue; }
};

class FloatIncrement : public PropertyModifier<float> {
public:
    using PropertyModifier::PropertyModifier;
    float Apply(float beforeValue) const override { return GetValue() + beforeValue; }
};
