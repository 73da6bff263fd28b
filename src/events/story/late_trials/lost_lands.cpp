/*
 * Takes the realm apart during the last trial. Begin() is the same for every loss: BreakAway()
 * changes the map, then the sound and the news follow. There are three ways to lose land:
 * SetFree() releases subject peoples, FoundKingdom() puts a new society in place of the old
 * rulers, and LowerVarnuLost gives the present societies a new cult and their freedom. Each also
 * decides what becomes of the player's workers there.
 */
#include "events/engine/event.h"
#include "societies/diplomacy/society_kind.h"
#include "societies/society_controller.h"
#include "tasks/task_kind.h"
#include "world/task_names.h"

namespace Events {

/// In the last trial the realm falls away from the king, one part after another.
class LandLoss : public GameEvent {
public:
    // Holds bare pointers and copies no text, so they must point to something that outlives the
    // event, as string literals do.
    struct News {
        const char *Title, *Text, *Fresco;
    };

    explicit LandLoss(const News& news = {"", "", ""}) : _news(news) {}

    void Begin() final
    {
        BreakAway();
        PlaySoundInQueue(EventSoundType::Negative, true);
        UI().ShowDialog({.Header = _news.Title, .Message = _news.Text, .Fresco = _news.Fresco});
    }

protected:
    // Empty by default, for a loss that is only news, such as LostFavor at the end.
    virtual void BreakAway() {}

    /// The regions in which peoples of these races obey or pay.
    std::vector<CellContext*> RuledCellsOf(std::initializer_list<std::string_view> races) const
    {
        return GC().Varnu->CellsWhere([&](const CellContext& cell) {
            const SocietyContext* society = SocietyContext::Of(cell);
            return society && !society->IsIndependent() && IsOneOf(society->RaceId(), races);
        });
    }

    static void SetFree(const std::vector<CellContext*>& cells, int goodwillBelow)
    {
        // A society may hold several of the cells. The first one frees it and draws its goodwill;
        // the later ones find it independent and only lose their workers, so the goodwill is drawn
        // once. Each cell must have a society.
        for (CellContext* cell : cells) {
            if (SocietyContext& society = *cell->SocietyContext(); !society.IsIndependent()) {
                society.SetControlType(SocietyControlType::Independent);
                society.PlayerRelationship().SetLevel(Global::Random(0, goodwillBelow));
            }
            cell->RemoveWorker();
        }
    }

    /// A new, free kingdom takes the regions from whoever holds them, and our workers there with their work. It comes
    /// from the first.
    SocietyContext& FoundKingdom(std::string_view cultId, std::initializer_list<std::string_view> cellIds, int goodwill)
    {
        SocietyController& societies = SocietyController::Instance();
        const std::vector<CellContext*> cells = GC().GetCells({cellIds.begin(), cellIds.end()});
        // Counts are noted cell by cell before the rulers go, because their dismissal can change
        // them.
        std::vector<int> workers;
        for (CellContext* cell : cells) {
            workers.push_back(cell->WorkersCount());
            DismissRulers(*cell);
        }
        // The first cell is the seat, so at least one is needed.
        SocietyContext* kingdom = societies.CreateSocietyAtVarnuMap(cells[0]->ID(), cultId);
        if (!kingdom)
            throw std::runtime_error("No kingdom can be founded on " + cells[0]->ID());
        kingdom->PlayerRelationship().SetLevel(goodwill);
        // With a single cell this span is empty.
        for (CellContext* cell : std::span(cells).subspan(1))
            societies.AddCellToSociety(*cell, *kingdom);
        // Matched by index with the counts above: cells that had 3 and 2 workers get 3 and 2
        // again.
        for (std::size_t i = 0; i < cells.size(); ++i)
            cells[i]->SetWorkersCount(workers[i]); // whoever had no other work has left with the rulers
        // Comes last, when the kingdom has its cells, its goodwill and the workers in place.
        kingdom->Turn();
        return *kingdom;
    }

private:
    /// Only what was agreed with them ends.
    static void DismissRulers(CellContext& cell)
    {
        // CreateSociety is cancelled if the cell has no active task or one of another kind than
        // SocietyKind, and this happens before the society is removed.
        const auto work = cell.ActiveEffectTask();
        if (!work || !work->Task().Kind.As<SocietyKind>())
            cell.CancelTask(cell.FindTask(TaskNames::CreateSociety), false, true); // or it would take the workers along
        SocietyController::Instance().RemoveSociety(cell);
    }

    News _news; // not saved

    BOOST_DESCRIBE_CLASS(LandLoss, (GameEvent), (), (), ())
};

class NubiaLost : public LandLoss {
public:
    NubiaLost() : LandLoss({"event_nubia_lost_title", "event_nubia_lost_text", "army_escape1"}) {}
    // With no Nubians under rule there is nothing to lose, and the event does not start.
    bool CanWeStart() override { return !Cells().empty(); }

private:
    std::vector<CellContext*> Cells() const { return RuledCellsOf({Consts::SocietyTemplate::Nubians}); }

    void BreakAway() override
    {
        SetFree(Cells(), 50);
        CellContext& border = GC().GetCell("ED11");
        // Whoever lives in this border region cools too, of any race and even if already free. For
        // a people freed just above, this draw replaces the one below 50.
        if (SocietyContext* nearest = SocietyContext::Of(border)) {
            nearest->PlayerRelationship().SetLevel(Global::Random(0, 30));
            border.RemoveWorker();
        }
    }

    BOOST_DESCRIBE_CLASS(NubiaLost, (LandLoss), (), (), ())
};

// Asians count here as well, so one ruled region of either people is enough to start the event.
class LibyaLost : public LandLoss {
public:
    LibyaLost() : LandLoss({"event_libya_lost_title", "event_libya_lost_text", "army_escape2"}) {}
    bool CanWeStart() override { return !Cells().empty(); }

private:
    std::vector<CellContext*> Cells() const
    {
        return RuledCellsOf({Consts::SocietyTemplate::Libyans, Consts::SocietyTemplate::Asians});
    }

    void BreakAway() override { SetFree(Cells(), 30); }

    BOOST_DESCRIBE_CLASS(LibyaLost, (LandLoss), (), (), ())
};

// Founds two kingdoms of two regions each. The first is friendly and lets our workers stay; the
// second may be anything from hostile to lukewarm, and its goodwill decides about them.
class UpperVarnuLost : public LandLoss {
public:
    UpperVarnuLost() : LandLoss({"event_upper_varnu_lost_title", "event_upper_varnu_lost_text", "army_escape3"}) {}

private:
    void BreakAway() override
    {
        constexpr float KeepsOurWorkersFrom = 33;
        FoundKingdom("upper_varnu_1", {"ED09", "ED10"}, Global::Random(70, 90));
        SocietyContext& second = FoundKingdom("upper_varnu_2", {"ED07", "ED08"}, Global::Random(0, 50));
        // A goodwill of 20 sends our workers away, one of 40 lets them stay.
        if (second.PlayerRelationship().Level() < KeepsOurWorkersFrom)
            second.RemovePlayerWorkers();
    }

    BOOST_DESCRIBE_CLASS(UpperVarnuLost, (LandLoss), (), (), ())
};

class MiddleVarnuLost : public LandLoss {
public:
    MiddleVarnuLost() : LandLoss({"event_middle_varnu_lost_title", "event_middle_varnu_lost_text", "army_escape3"}) {}

private:
    /// One of the three is an enemy.
    void BreakAway() override
    {
        constexpr std::pair<std::string_view, std::string_view> Kingdoms[] = {
            {"ED06", "middle_varnu_1"}, {"ED05", "middle_varnu_2"}, {"ED04", "middle_varnu_3"}};
        // One low value, then high ones until there are as many as kingdoms.
        std::vector<int> goodwills{Global::Random(0, 30)};
        while (goodwills.size() < std::size(Kingdoms))
            goodwills.push_back(Global::Random(40, 90));
        for (const auto& [cellId, cultId] : Kingdoms) {
            const int left = static_cast<int>(goodwills.size());
            // Draws without putting back, from 3, then 2, then 1 value, so exactly one kingdom
            // gets the low one. The upper bound has to be exclusive, or the iterator could reach
            // the end; the last value needs no draw.
            const auto drawn = goodwills.begin() + (left > 1 ? Global::Random(0, left) : 0);
            // The value is read before erase() makes the iterator invalid. Our workers leave all
            // three kingdoms, whatever the goodwill.
            FoundKingdom(cultId, {cellId}, *drawn).RemovePlayerWorkers();
            goodwills.erase(drawn);
        }
    }

    BOOST_DESCRIBE_CLASS(MiddleVarnuLost, (LandLoss), (), (), ())
};

// Founds nothing: a region without a society is passed over, and an existing one stays in place.
// Its goodwill is not touched here.
class LowerVarnuLost : public LandLoss {
public:
    LowerVarnuLost() : LandLoss({"event_lower_varnu_lost_title", "event_lower_varnu_lost_text", "army_escape3"}) {}

private:
    void BreakAway() override
    {
        for (const auto& [cellId, cultId] : {std::pair{"ED01", "lower_varnu_1"}, {"ED02", "lower_varnu_2"}})
            if (CellContext& cell = GC().GetCell(cellId); cell.HasSociety()) {
                // The cult first: under Horus they would still count as ours when their tasks hear of it.
                cell.SocietyContext()->SetCultId(cultId);
                cell.SocietyContext()->SetControlType(SocietyControlType::Independent);
                cell.RemoveWorker();
            }
    }

    BOOST_DESCRIBE_CLASS(LowerVarnuLost, (LandLoss), (), (), ())
};

}

template const ClassInfo& ClassOf<Events::LandLoss>();
template const ClassInfo& ClassOf<Events::NubiaLost>();
template const ClassInfo& ClassOf<Events::LibyaLost>();
template const ClassInfo& ClassOf<Events::UpperVarnuLost>();
template const ClassInfo& ClassOf<Events::MiddleVarnuLost>();
template const ClassInfo& ClassOf<Events::LowerVarnuLost>();
// Uses the base class itself with its three texts, so it shows its news and changes nothing on the
// map.
ROW_EVENT(LostFavor, LandLoss, {"event_lost_favor_title", "event_lost_favor_text", "rebellion"});
