/*
 * Hands the interface the state that the publisher's services hold. The getters keep no copy: they
 * read the publisher, the current loader hint or the settings anew at each call and turn text into
 * Qt strings. The user's choices go back the same way, to the adverts, the login or the platform.
 */
#include "shell/services_view.h"

#include "core/rules/global.h"
#include "core/settings/global_config.h"
#include "core/settings/localization_manager.h"
#include "publisher/publisher.h"
#include "shell/common/qt_text.h"

static Login& Account()
{
    return Publisher::Instance()->Login;
}

QString ServicesView::tip() const
{
    return ToQt(Publisher::Instance()->Tips.tipsText);
}

int ServicesView::tipCount() const
{
    return Publisher::Instance()->Tips.Count;
}

int ServicesView::advertSeconds() const
{
    return Publisher::Instance()->Ads.SecondsLeft();
}

bool ServicesView::isTaleTold() const
{
    return Publisher::Instance()->Ads.IsTaleTold();
}

QString ServicesView::taleTitle() const
{
    return ToQt(Global::CurrentLoaderHint().Title);
}

QString ServicesView::taleText() const
{
    return ToQt(Global::CurrentLoaderHint().Text);
}

QString ServicesView::taleFresco() const
{
    return ToQt(Global::CurrentLoaderHint().FrescoId);
}

bool ServicesView::isLoginShown() const
{
    return Account().LoginWindow;
}

bool ServicesView::isMenuShown() const
{
    return Account().MainMenuContent;
}

bool ServicesView::areTermsAccepted() const
{
    return Account().Ystoggle;
}

bool ServicesView::areTermsAskedFor() const
{
    return Account().YstishiWindow;
}

QString ServicesView::username() const
{
    return ToQt(Account().TapNickName);
}

void ServicesView::endTale()
{
    Publisher::Instance()->Ads.EndTale();
}

void ServicesView::acceptTerms(bool accepted)
{
    Account().Ystoggle = accepted;
    // Either answer closes the request; a refusal stays behind as false in the flag that
    // areTermsAccepted reads.
    Account().YstishiWindow = false;
}

void ServicesView::logIn()
{
    Account().ClickBtnLogin();
}

QVariantList ServicesView::links() const
{
    const GlobalConfig& settings = GlobalConfig::Instance();
    // The help page hangs on the website: without one its url is empty here, whatever the
    // localization holds.
    const std::pair<std::string, std::string> pages[]{
        {"Facebook", settings.FacebookURL},
        {"VK", settings.VkURL},
        {"Twitter", settings.TwitterURL},
        {"Weibo", settings.WeiboURL},
        {LM("link_website"), settings.Website},
        {LM("link_help"), settings.Website.empty() ? "" : LM("troubleshooting_url")}}; // a page of the website
    // Keeps the order of pages and leaves out those without a url. With only VkURL set, the list
    // holds the one entry VK.
    QVariantList links;
    for (const auto& [name, url] : pages)
        if (!url.empty())
            links << QVariantMap{{"name", ToQt(name)}, {"url", ToQt(url)}};
    return links;
}

void ServicesView::openLink(const QString& url) const
{
    Platform::Current().OpenUrl(url.toStdString());
}
