/*
 * Follows one map object and decides when it appears on the map and, for a wonder, with which
 * picture and width. Events of the object either change the view at once or put a step into the
 * effect queue, and until that step has run the view counts as animating. Every change of
 * visibility ends in SetShown, which asks the stage for a refresh. A wonder that is unveiled with
 * an effect goes through PlayEffect instead, which moves the camera first and shows the wonder at
 * the end.
 */
#include "view/map/map_object_view.h"

#include "core/game_context.h"
#include "core/rules/global.h"
#include "core/base/log.h"
#include "core/sound/sound_system.h"
#include "view/map/camera/camera_scripts.h"

namespace {

constexpr float ZoomDuration = 2, ZoomDurationOnLand = 4;
constexpr std::string_view Forms[]{"mastaba", "step_pyramid", "right_pyramid"};

/// Wonders with a picture of their own, by the beginning of their names.
struct Landmark {
    std::string_view Name, Picture;
};
// The first entry that fits wins, and case counts: main_temple is not caught by Temple_.
constexpr Landmark Landmarks[]{
    {"Sphinx", "Sphinx"},
    {"Temple_", "Temple_Userkaf"},
    {"heliopolis_temple", "Temple_Userkaf"},
    {"great_enclosure", "great_enclosure"},
    {"white_wall", "white_wall"},
    {"main_temple", "main_temple"},
    {"Sneferu_House", "Sneferu_House"},
};

const Landmark* FindLandmark(std::string_view name)
{
    const auto found = std::ranges::find_if(Landmarks, [=](const Landmark& one) { return name.starts_with(one.Name); });
    return found == std::end(Landmarks) ? nullptr : found;
}

/// The player's own plan counts before the table's.
const Wonder* WonderShownAs(std::string_view mapObjectId)
{
    const GameContext& game = GameContext::Current();
    const Wonder* wonder = nullptr;
    // Neither loop stops at a match, so the last one wins, and the player's wonders override the
    // defaults because they come second.
    for (const auto& [id, known] : game.DefaultWonders)
        if (known->MapObjectId == mapObjectId)
            wonder = known.get();
    for (const auto& own : game.UserWonders())
        if (own->MapObjectId == mapObjectId)
            wonder = own.get();
    return wonder;
}

/// As it was built.
WonderSettings LookOf(std::string_view mapObjectId)
{
    const Wonder* wonder = WonderShownAs(mapObjectId);
    if (wonder && wonder->BuildedWonder)
        return *wonder->BuildedWonder;
    WonderSettings planned;
    // With the highest possible count, Built never finds steps missing in a look that was only
    // planned.
    planned.StepsCount = std::numeric_limits<int>::max();
    if (wonder) {
        planned.FormId = wonder->FormId;
        planned.SizeId = wonder->SizeId;
        planned.MaterialId = wonder->FinishId;
    }
    return planned;
}

}

MapObjectView::MapObjectView(MapObjectContext& object, const MapContext& map, std::optional<QPointF> stand, float width,
                             Stage stage)
    : _object(object), _stand(stand), _width(width), _stage(std::move(stage)), _isShown(object.IsVisible())
{
    // "mh02_obj_houses", "ms02_wonder_site", "Tomb_Aha", "ED03_Tomb_Aha"
    const std::size_t cellEnd = std::min(ID().find('_'), ID().size());
    // An id without an underscore is looked up whole. For mh02_obj_houses the cell is MH02 and the
    // name ends up as houses; if the first part is no cell, the name stays the full id.
    const CellContext* cell = map.FindCell(QByteArray(ID().data(), qsizetype(cellEnd)).toUpper().toStdString());
    _name = cell && cellEnd < ID().size() ? ID().substr(cellEnd + 1) : ID();
    if (_name.starts_with("obj_"))
        _name.erase(0, 4);
    // A wonder keeps a null cell even if its id names one, so it never counts as the use of that
    // cell. LookOf needs the finished name.
    if (stand)
        _look = LookOf(_name);
    else
        _cell = cell;

    // The handlers hold a bare this, so the view keeps the subscriptions among its own members.
    _subscriptions = {
        object.OnShow.Subscribe([this] { Change(true, false); }),
        object.OnHide.Subscribe([this](EffectQueue::Locker locker) {
            // It vanishes at once. The queued step then only takes the locker through the queue
            // and ends the animating state.
            SetShown(false);
            Change(false, false, std::move(locker));
        }),
        object.OnShowIm.Subscribe([this](bool instantly) { Change(true, instantly); }),
        object.OnHideIm.Subscribe([this](bool instantly) { Change(false, instantly); }),
        object.OnWonderApplied.Subscribe(std::bind_front(&MapObjectView::OnWonderApplied, this)),
    };
}

const std::string& MapObjectView::ID() const
{
    return _object.ID();
}

void MapObjectView::Actualize()
{
    // While a step is waiting the object counts as not due, so it stays hidden until its turn
    // comes, even if the record already has it.
    if (const bool isDue = _object.IsVisible() && !_animating; isDue != _isShown)
        SetShown(isDue);
}

void MapObjectView::SetShown(bool isShown)
{
    // The refresh comes even if the value is the same, since a wonder that is already shown may
    // have got a new look.
    _isShown = isShown;
    _stage.Refresh();
}

void MapObjectView::Change(bool isShown, bool instantly, EffectQueue::Locker locker)
{
    if (instantly)
        return SetShown(isShown);
    _animating = true;
    // The view may be gone by the time the queue gets here, hence the weak pointer. It works only
    // for views owned by a shared_ptr.
    EffectQueue::Instance().AddAction(std::move(locker), [weak = weak_from_this(), isShown] {
        if (const auto view = weak.lock()) {
            view->_animating = false;
            // It may have been pulled down again while this step waited.
            view->SetShown(isShown && view->_object.IsVisible());
        }
    });
}

void MapObjectView::OnWonderApplied(const WonderSettings& settings, const WonderUnveiling& unveiling)
{
    // A landmark accepts any form, as its picture does not depend on it; any other wonder needs
    // one of the three known forms. On failure the old look stays.
    if (!_stand || (!FindLandmark(_name) && !std::ranges::count(Forms, settings.FormId)))
        return LogError("Form " + settings.FormId + " not found for " + ID());
    _look = settings;
    if (unveiling.WithEffect && !Global::Flags::Instance().SilentBuildingMode) {
        _animating = true;
        if (unveiling.Source && unveiling.Cell)
            MapDragController::Instance().LookTo(unveiling.Source, *unveiling.Cell);
        // The routine gets a weak pointer and copies, as it runs later and must not rely on the
        // view being there.
        EffectQueue::Instance().Add(unveiling.Source,
                                    [view = weak_from_this(), target = *_stand, cityMap = unveiling.CityMap] {
                                        return PlayEffect(view, target, cityMap);
                                    });
        return;
    }
    if (unveiling.PlaySound && !_object.SoundPlayed)
        AskForSound();
    SetShown(true);
}

void MapObjectView::AskForSound()
{
    _object.SoundPlayed = true;
    MapViewController::Instance().SoundToPlay = "order_upgrade_click";
}

// Between the waits it holds no strong pointer, so the view may go away in the middle; the camera
// move then still runs to its end. The active flag must be cleared on the way out, because
// MapSceneView::HideCellView keeps the cell's view hidden while it is set.
Routine MapObjectView::PlayEffect(std::weak_ptr<MapObjectView> view, QPointF target, bool cityMap)
{
    bool& isActive = MapViewController::Instance().WonderAnimationActive;
    isActive = true;
    MusicController::DecreaseVolumeDuringWonder();
    if (const auto wonder = view.lock())
        wonder->_stage.HideCellView(target);
    co_await CameraScripts::Instance().Zoom(cityMap ? ZoomDuration : ZoomDurationOnLand, target);
    co_await Seconds{cityMap ? 0.6 : 0.1};
    if (const auto wonder = view.lock()) {
        // This has to be cleared, or the next Actualize would hide the wonder again.
        wonder->_animating = false;
        wonder->AskForSound();
        wonder->SetShown(true);
    }
    isActive = false;
    co_await NextFrame{};
}

std::string MapObjectView::Picture() const
{
    if (const Landmark* landmark = FindLandmark(_name))
        return std::string(landmark->Picture);
    // An unknown form is drawn as a mastaba.
    const std::string form = "wonder_" + (std::ranges::count(Forms, _look.FormId) ? _look.FormId : "mastaba");
    // The casing goes on last.
    if (const float built = Built(); built < 1)
        return form + (built < 0.4f ? "_begun" : "_unfinished");
    const std::string& finish = _look.MaterialId;
    // A finished step_pyramid of white_stone gives wonder_step_pyramid_white_stone. Any other
    // named finish counts as red granite.
    return form + (finish == "none" || finish.empty() ? "" : finish == "white_stone" ? "_white_stone" : "_red_granite");
}

float MapObjectView::Width() const
{
    if (FindLandmark(_name))
        return _width;
    // A stand 100 wide gives 120 for a colossal wonder, 100 for a high one and 85 for the rest.
    return _width * (_look.SizeId == "colossal" ? 1.2f : _look.SizeId == "high" ? 1 : 0.85f);
}

float MapObjectView::Built() const
{
    const WonderSize* size = FindIn(GameContext::Current().WonderSizes, _look.SizeId);
    // No steps means that the count of steps says nothing, and the progress below decides.
    const int steps = !size || _look.FormId == "right_pyramid" ? 0
                      : _look.FormId == "mastaba"              ? size->MastabaSteps
                                                               : size->StepCount;
    // With 5 steps, 1 gives 0.2 and the begun picture; 2 give 0.4, which is already the unfinished
    // one.
    if (_look.StepsCount < steps)
        return float(_look.StepsCount) / float(steps);
    // A smooth pyramid and the lowest mastaba have no steps to tell it by.
    const Wonder* wonder = WonderShownAs(_name);
    // A progress of 0 counts only for a wonder marked as incomplete; otherwise it is taken as
    // finished.
    return wonder && wonder->BuildedWonder && (wonder->Incompleted || wonder->Progress > 0) ? wonder->Progress : 1;
}
