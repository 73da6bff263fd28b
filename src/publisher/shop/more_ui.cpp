/*
 * Pays diamonds for opening the publisher's pages, once for each option, and for shares. Visit
 * searches the list that Pages builds anew, so a page without an address cannot be visited, and an
 * option other than 0 marks a page as paid.
 */
#include "publisher/shop/more_ui.h"

#include "core/settings/global_state.h"
#include "core/settings/localization_manager.h"
#include "publisher/publisher.h"

std::vector<MoreUI::Page> MoreUI::Pages() const
{
    const PublisherSettings& settings = _publisher.Settings;
    std::vector<Page> pages{{"ifCommentGift", LM("gift_review"), settings.ReviewUrl},
                            {"ifCommentUlvo", LM("gift_first_game"), settings.FirstGameUrl},
                            {"ifCommentBodwe", LM("gift_second_game"), settings.SecondGameUrl}};
    std::erase_if(pages, [](const Page& page) { return page.Url.empty(); });
    return pages;
}

void MoreUI::Visit(std::string_view option)
{
    const std::vector<Page> pages = Pages();
    const auto page = std::ranges::find(pages, option, &Page::Option);
    if (page == pages.end())
        return;
    if (GlobalState::Instance().getInt(option) != 0)
        return _publisher.Tips.ShowTips(LM("gift_claimed"));
    Platform::Current().OpenUrl(page->Url);
    // Marked only after the payment went through, so a refused one can be tried again.
    if (Pay())
        GlobalState::Instance().setInt(option, 1);
}

bool MoreUI::Pay()
{
    if (!_publisher.User.UpdateUserInfo(Diamonds))
        return false;
    _publisher.Tips.ShowTips(LM("gift_got_diamonds", Diamonds));
    return true;
}
