/*
 * Tells the player about a finished monument and then lets its quest go on. Begin runs Tell and
 * queues ShowSelectionDialog, so a Tell that returns early drops only the note, not the progress
 * of the quest. Most monuments are plain rows of data for TombNote, which compares what was built
 * with the king's plan and, on a match, adds a notice and for some a picture. Monuments with rules
 * of their own override single steps of TombNote or build on CompletionNote directly.
 */
#include "core/base/log.h"
#include "events/campaign/wonders/pyramid_quests.h"
#include "events/engine/event.h"
#include "events/story/late_trials/last_trial.h"
#include "tasks/improvements/wonders/wonder_kind.h"

namespace Events {

/// Base of the notes on a finished monument. One that was built as the king drew it is remembered; whatever was
/// built, its quest goes on after the note.
class CompletionNote : public GameEvent {
public:
    // It is final so that no note can leave out the second step. That step is queued, so it comes
    // after what Tell has put in the queue.
    void Begin() final
    {
        Tell();
        UI().ExecuteInQueue("ShowSelectionDialog");
    }

    virtual void ShowSelectionDialog() { Quest().BeginNextWonder(); }

protected:
    // Only a view of the id is kept, so the text behind it must outlive the note. String literals
    // do.
    explicit CompletionNote(std::string_view questId) : _questId(questId) {}

    virtual void Tell() = 0;

    // The quest must exist and be a WonderQuest: the result is dereferenced unchecked, and a cast
    // to a reference throws on another type.
    WonderQuest& Quest() const { return dynamic_cast<WonderQuest&>(*GC().FindEvent(_questId)); }
    const Wonder& KingsPlan(const std::string& wonderId) const { return GetIn(GC().DefaultWonders, wonderId); }

    /// Hangs its picture in the gallery and shows it.
    void ShowConcept(const std::string& conceptId, const std::string& image, const std::string& title,
                     const std::string& color)
    {
        // The gallery entry and the title on the screen both take the current year. The region in
        // the title is the capital's, wherever the monument stands.
        GalleryConceptContext& picture = GetIn(GC().GalleryConcepts, conceptId);
        picture.SetUnlocked(true);
        picture.SetYear(GC().Year());
        const std::string region = LM(GetIn(GC().Regions, Consts::Cells::Capital).Title);
        UI().ShowFullScreen(image, LM("wonder_concept_title", title, region, Global::GetYearString(GC().Year())),
                            color);
    }

private:
    std::string_view _questId; // not saved

    BOOST_DESCRIBE_CLASS(CompletionNote, (GameEvent), (ShowSelectionDialog), (), ())
};

/// The usual note: a notice that opens the monument's story, and for some a picture.
class TombNote : public CompletionNote {
public:
    /// What must be as the king drew it.
    enum Likeness { Form = 1, Size = 2, Gallery = 4, Finish = 8, Whole = 16 };
    // The rows at the end of the file fill these fields by position, so a new field belongs at the
    // end, with a default. Alike is a sum of Likeness bits, and each bit must stay a separate
    // power of two.
    struct Row {
        std::string WonderId;
        std::string_view Quest;
        int Alike;
        std::string Icon;
        std::string ConceptColor{}; // none without a picture
        bool HasNoticeHeader = false;
        std::string Fresco = "priests_offering_dead";
    };

    // Called later, from the notice, so it depends on the title and text that Tell has stored.
    void ShowDialog()
    {
        UI().ShowDialog({.Header = _row.HasNoticeHeader ? LM("wonder_completed_notification", _title) : _title,
                         .Message = _finalText,
                         .Fresco = _row.Fresco});
    }

    void ShowSelectionDialog() override
    {
        // The first two dynasties have yet to settle where kings lie.
        if (IsOneOf(_row.Quest, {"FirstDynastyPyramids", "SecondDynastyPyramids"}))
            Quest().ShowDialogCompleted();
        else
            Quest().BeginNextWonder();
    }

protected:
    // The base class is initialised before _row, so row.Quest is read before the row is moved
    // away.
    explicit TombNote(Row row) : CompletionNote(row.Quest), _row(std::move(row)) {}

    // Called for each wonder that was found, before the comparison with the plan, so it also runs
    // for one that will not be remembered.
    virtual void OnBuilt() {}
    virtual bool IsRemembered(const Wonder& built, const Wonder& plan) const
    {
        // One bit is set for each trait that matches, and Whole if the wonder is not cut short.
        // Whole | Form asks for 17: the right form, finished, in another size passes, while an
        // unfinished one gives 1 and fails.
        const int alike = (built.FormId == plan.FormId ? Form : 0) | (built.SizeId == plan.SizeId ? Size : 0)
                          | (built.GalleryId == plan.GalleryId ? Gallery : 0)
                          | (built.FinishId == plan.FinishId ? Finish : 0) | (built.Incompleted ? 0 : Whole);
        // Only the bits asked for count, so further matches do no harm, and a row that asks for 0
        // passes every time.
        return (alike & _row.Alike) == _row.Alike;
    }

private:
    void Tell() final
    {
        _title = Wonders::Title(_row.WonderId);
        _finalText = LM("wonder_completed_text_" + _row.WonderId, 1);
        const auto built = Quest().FindCompletedWonder(_row.WonderId);
        // Without a finished wonder there is nothing to compare, so only a warning is logged. The
        // quest still goes on, because Begin queues that step afterwards.
        if (!built)
            return LogWarning("Pyramid not completed: " + _row.WonderId);
        // This must stay above the comparison, or TombIbiCompleted would report only pyramids that
        // match the plan.
        OnBuilt();
        const Wonder& plan = KingsPlan(_row.WonderId);
        if (!IsRemembered(*built, plan))
            return;
        // The colour doubles as the switch for the picture: a row without one gets only the
        // notice.
        if (!_row.ConceptColor.empty())
            ShowConcept(_row.WonderId, plan.ConceptImageId, _title, _row.ConceptColor);
        UI().AddNotification({.Icon = _row.Icon, .Background = "menu_gray", .Method = "ShowDialog", .Tooltip = _title});
    }

    Row _row; // not saved
    std::string _title, _finalText;

    BOOST_DESCRIBE_CLASS(TombNote, (CompletionNote), (ShowDialog), (), (_title, _finalText))
};

class TombPepiCompleted : public TombNote {
public:
    TombPepiCompleted() : TombNote({"Tomb_Pepi_1", "SixthDynastyPyramids", Whole, "icon_pyramid_true"}) {}

private:
    // The extra condition looks at the plan, not at what was built: if the king planned a mastaba,
    // even a finished tomb is not remembered.
    bool IsRemembered(const Wonder& built, const Wonder& plan) const override
    {
        return TombNote::IsRemembered(built, plan) && plan.FormId != "mastaba";
    }

    BOOST_DESCRIBE_CLASS(TombPepiCompleted, (TombNote), (), (), ())
};

// Size, finish and completeness must match, which makes 2 + 8 + 16 = 26. The form is not compared.
class TombIbiCompleted : public TombNote {
public:
    TombIbiCompleted()
        : TombNote({IbiPyramid::WonderId, "IbiPyramid", Whole | Size | Finish, "icon_pyramid_true", "5a2512FF"})
    {
    }

private:
    // The last trial hears of the pyramid only while it is running, and even if the pyramid
    // differs from the plan.
    void OnBuilt() override
    {
        if (const auto lastTrial = GC().GetEvent<FirstIntermediatePeriod>(); lastTrial->IsRun())
            lastTrial->OnIbiPyramidCompleted();
    }

    BOOST_DESCRIBE_CLASS(TombIbiCompleted, (TombNote), (), (), ())
};

/// The third of the three pyramids on the plateau.
class GizaTombCompleted : public CompletionNote {
public:
    GizaTombCompleted() : CompletionNote("ForthDynastyPyramids") {}

private:
    void Tell() override
    {
        constexpr int MaatBonus = 3;
        const std::string title = LM("wonder_giza_tombs_title");
        // Milder than the usual row: each of the three must be found, finished and of the planned
        // form, but its size is not compared.
        const auto isAsDrawn = [this](const std::string& id) {
            const auto built = Quest().FindCompletedWonder(id);
            return built && !built->Incompleted && built->FormId == KingsPlan(id).FormId;
        };
        // The bonus and the dialog below come in any case; the likeness of the three tombs decides
        // only about the picture.
        Global::AbsolutBonusSet(*this, "authority", MaatBonus, "events");
        // One picture stands for all three tombs and is stored in the gallery under the id of the
        // third.
        if (isAsDrawn("Tomb_Cheops") && isAsDrawn("Tomb_Khafra") && isAsDrawn("Tomb_Menkaure"))
            ShowConcept("Tomb_Menkaure", "concept_tomb_giza", title, "f29c71FF");
        PlaySoundInQueue(EventSoundType::Positive, true);
        UI().ShowDialog({.Header = LM("wonder_completed_notification", title),
                         .Message = LM("wonder_giza_tombs_text", MaatBonus),
                         .Fresco = "priests_offering_dead"});
    }

    BOOST_DESCRIBE_CLASS(GizaTombCompleted, (CompletionNote), (), (), ())
};

class TempleNyuserreCompleted : public CompletionNote {
public:
    TempleNyuserreCompleted() : CompletionNote("FifthDynastyPyramids") {}

    // The history event is run first, and only then does the base class move the quest on.
    void ShowSelectionDialog() override
    {
        GC().RunEvent("HistoryNyuserrePharaoh");
        CompletionNote::ShowSelectionDialog();
    }

private:
    // Nothing is compared here, so the picture is unlocked however the temple was built.
    void Tell() override
    {
        const std::string id = "Temple_Nyuserre";
        ShowConcept(id, KingsPlan(id).ConceptImageId, Wonders::Title(id), "871c00FF");
    }

    BOOST_DESCRIBE_CLASS(TempleNyuserreCompleted, (CompletionNote), (), (), ())
};

}

template const ClassInfo& ClassOf<Events::CompletionNote>();
template const ClassInfo& ClassOf<Events::TombNote>();
template const ClassInfo& ClassOf<Events::TombPepiCompleted>();
template const ClassInfo& ClassOf<Events::TombIbiCompleted>();
template const ClassInfo& ClassOf<Events::GizaTombCompleted>();
template const ClassInfo& ClassOf<Events::TempleNyuserreCompleted>();

// Each row below gives TombNote its data under an event name of its own. This one asks for Whole |
// Form, which is 17, and has a colour, so a match brings both picture and notice.
ROW_EVENT(AhaTombCompleted, TombNote, {"Tomb_Aha", "FirstDynastyPyramids", Whole | Form, "icon_mastaba", "773118FF"});
// Only the form is asked for, so a tomb that was cut short is remembered too.
ROW_EVENT(AnedjibTombCompleted, TombNote, {"Tomb_Anedjib", "FirstDynastyPyramids", Form, "icon_mastaba"});
ROW_EVENT(MerneithTombCompleted, TombNote, {"Tomb_Merneith", "FirstDynastyPyramids", Form, "icon_mastaba"});
// The gallery must match here, not the form. The last value puts the title into the completion
// phrase in the dialog's header.
ROW_EVENT(HotepsekhemwyTombCompleted, TombNote,
          {"Tomb_Hotepsekhemwy", "SecondDynastyPyramids", Whole | Gallery, "icon_mastaba", "a23812FF", true});
ROW_EVENT(DjoserTombCompleted, TombNote,
          {"joser", "ThirdDynastyPyramid", Whole | Form | Size, "icon_pyramid_step", "871d00FF"});
ROW_EVENT(SneferuFirstTombCompleted, TombNote,
          {"Tomb_Sneferu_1", "ForthDynastyPyramids", Whole | Form | Size, "icon_pyramid_true", "773118FF"});
// The strictest row: form, size, finish and completeness give 1 + 2 + 8 + 16 = 27.
ROW_EVENT(SneferuSecondTombCompleted, TombNote,
          {"Tomb_Sneferu_2", "ForthDynastyPyramids", Whole | Form | Size | Finish, "icon_pyramid_true"});
// The values go by position, so the colour has to be written out to reach the header flag behind
// it.
ROW_EVENT(SneferuThirdTombCompleted, TombNote,
          {"Tomb_Sneferu_3", "ForthDynastyPyramids", Whole | Form | Size, "icon_pyramid_true", "", true});
ROW_EVENT(CheopsTombCompleted, TombNote,
          {"Tomb_Cheops", "ForthDynastyPyramids", Whole | Form | Size, "icon_pyramid_true", "743d29FF"});
ROW_EVENT(DjedefreTombCompleted, TombNote,
          {"Tomb_Djedefre", "ForthDynastyPyramids", Whole | Form, "icon_pyramid_true"});
ROW_EVENT(ShepseskafTombCompleted, TombNote, {"Tomb_Shepseskaf", "ForthDynastyPyramids", Whole | Form, "icon_mastaba"});
ROW_EVENT(UserkafTombCompleted, TombNote, {"Tomb_Userkaf", "FifthDynastyPyramids", Whole | Form, "icon_pyramid_true"});
// With 0 nothing has to match, so the notice comes for any completed temple that the quest finds.
ROW_EVENT(TempleUserkafCompleted, TombNote,
          {"Temple_Userkaf", "FifthDynastyPyramids", 0, "icon_ra", "", false, "priests_offering_sun"});
// The flag repeats its default only so that the fresco after it can be set.
ROW_EVENT(TombUnasCompleted, TombNote,
          {"Tomb_Unas", "FifthDynastyPyramids", Whole | Form, "icon_tech", "#ed8863FF", false, "pyramid_text"});
