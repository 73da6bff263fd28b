#pragma once

#include "core/base/context.h"
#include "core/base/model.h"

/// The concept picture of a great monument. Once unlocked it stays so in all later games.
class GalleryConcept : public Model {
public:
    std::string Id, ImageId, EventId;
    bool Unlocked = false;
    int Year = 0;
    std::string Color;
    int Column = 0, Row = 0;

    BOOST_DESCRIBE_CLASS(GalleryConcept, (Model), (Id, ImageId, EventId, Unlocked, Year, Color, Column, Row), (), ())
};

class GalleryConceptContext : public Context {
public:
    explicit GalleryConceptContext(std::shared_ptr<GalleryConcept> concept_) : _concept(std::move(concept_)) {}

    Guid ModelID() const override { return {}; }
    const GalleryConcept& Record() const { return *_concept; }
    const std::string& Id() const { return _concept->Id; }
    const std::string& ImageId() const { return _concept->ImageId; }
    const std::string& Color() const { return _concept->Color; }
    std::string Title() const;

    /// Both are also written into the player's options.
    bool Unlocked() const { return _concept->Unlocked; }
    void SetUnlocked(bool value);
    int Year() const { return _concept->Year; }
    void SetYear(int value);

private:
    std::shared_ptr<GalleryConcept> _concept;
};
