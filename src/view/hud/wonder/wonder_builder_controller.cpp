/*
 * Runs the screen on which a wonder is planned. Initialize stores a plan and the callback for
 * approval, choose and resetToDefault change the plan, and UpdateState copies its options and
 * texts into what QML shows. Initialize has to come before the player's choices, which use the
 * plan directly.
 */
#include "view/hud/wonder/wonder_builder_controller.h"

#include "shell/common/qt_text.h"
#include "tasks/improvements/wonders/wonder_kind.h"

WonderBuilderController::WonderBuilderController(QObject* parent) : ModalView(ScreenName, parent)
{
    for (auto& row : _icons)
        row.setParent(this); // or QML would take it for its own
}

void WonderBuilderController::Initialize(const Wonder& wonder, const CellContext& site,
                                         std::function<void(const Wonder&)> onBegin)
{
    _plan.emplace(wonder, site);
    _onBegin = std::move(onBegin);
    MarkDirty();
}

void WonderBuilderController::UpdateState()
{
    // The view may be updated before Initialize has made a plan.
    if (!_plan)
        return;
    // The position in Groups is also the position of the row model.
    for (std::size_t group = 0; group < _icons.size(); ++group) {
        QList<WonderIconView> icons;
        for (const WonderPlan::Option& option : _plan->Options(WonderPlan::Groups[group]))
            icons << WonderIconView{ToQt(option.Key), ToQt(option.Tooltip), option.HasTechnology, option.Selected};
        _icons[group].SetRows(icons);
    }
    _header = ToQt(Wonders::Title(_plan->GetCurrentSettings().Id));
    _settingsInfo = ToQt(_plan->CostText());
    _rentInfo = ToQt(_plan->RentText());
    _message = ToQt(_plan->BonusText());
    _topPreview = ToQt(_plan->TopPreview());
    _bottomPreview = ToQt(_plan->BottomPreview());
}

void WonderBuilderController::choose(int group, const QString& key)
{
    _plan->Choose(WonderPlan::Groups[group], key.toStdString());
    MarkDirty();
}

void WonderBuilderController::resetToDefault()
{
    _plan->ResetWonderSettingsToDefault();
    MarkDirty();
}

void WonderBuilderController::begin()
{
    // The callback is taken out before it is called, so a second click, or a call from within it,
    // cannot begin the work twice.
    if (const auto onBegin = std::exchange(_onBegin, nullptr))
        onBegin(_plan->GetCurrentSettings());
    Hide();
}
