/*
 * Lists the achievements with their state for QML, and announces newly granted ones with a fade in
 * and out. A grant puts its id on a waiting list; ShowNext() takes one from there, and Step()
 * moves it through its time and calls ShowNext() again at the end. An empty _shown means that
 * nothing is announced, and it also keeps Step() idle.
 */
#include "view/hud/screens/achievements_view.h"

#include "core/settings/localization_manager.h"
#include "publisher/steam_wrapper.h"
#include "shell/common/qt_text.h"

namespace {

constexpr double AnnouncementFadeSeconds = 2, AnnouncementStaySeconds = 3;

/// Its name in that colour, and what it asks for.
std::string DescribeAchievement(std::string_view id, const std::string& color)
{
    // Text keys are in lower case whatever the id looks like: an id "First_Win" would look up
    // "first_win_name" and "first_win_desc".
    const std::string key = ToQt(id).toLower().toStdString();
    return "<color=" + color + ">" + LM(key + "_name") + "</color>\n" + LM(key + "_desc");
}

}

QVariantList AchievementsView::achievements() const
{
    QVariantList rows;
    for (const std::string_view id : SteamWrapper::AllAchievements()) {
        const bool isUnlocked = SteamWrapper::IsUnlocked(id);
        const std::string state = isUnlocked ? "<color=green>" + LM("ui_achievements_unlocked")
                                             : "<color=red>" + LM("ui_achievements_locked");
        rows << QVariantMap{{"id", ToQt(id)},
                            {"description", ToQt(state + "</color>\n" + DescribeAchievement(id, "blue"))},
                            {"isUnlocked", isUnlocked}};
    }
    return rows;
}

AchievementNotification::AchievementNotification(QObject* parent) : ContextView(parent)
{
    On(SteamWrapper::OnGranted(), [this](std::string_view id) { ShowNotification(id); });
}

void AchievementNotification::ShowNotification(std::string_view achievementId)
{
    // The list is used as a stack. If B and then C arrive while A is shown, A runs to its end,
    // then C follows, then B.
    _achievements.emplace_back(achievementId);
    if (_shown.isEmpty())
        ShowNext();
}

void AchievementNotification::ShowNext()
{
    _shown.clear();
    // The clock must start at zero for each announcement, or the next would begin part-way through
    // its fade.
    _shownFor = _alpha = 0;
    if (!_achievements.empty()) {
        _shown = ToQt(_achievements.back());
        _text = ToQt(DescribeAchievement(_achievements.back(), "yellow"));
        _achievements.pop_back();
    }
    MarkDirty();
}

void AchievementNotification::Step(double seconds)
{
    if (_shown.isEmpty())
        return;
    _shownFor += seconds;
    // An announcement lasts 2 + 3 + 2 = 7 seconds. After 1 second alpha is 1 / 2 = 0.5, from 2 to
    // 5 seconds it is held at 1, and after 6 seconds the one second left gives 0.5 again.
    const double left = 2 * AnnouncementFadeSeconds + AnnouncementStaySeconds - _shownFor;
    if (left <= 0)
        return ShowNext();
    _alpha = std::min(std::min(_shownFor, left) / AnnouncementFadeSeconds, 1.0);
    MarkDirty();
}
