/*
 * Shares a picture in two steps: it is uploaded to the image host, and the link found in the XML
 * reply goes into the query of the chosen site's share page, which the platform opens. ShareImage
 * picks the page from SharePages and gives UploadImageToImgur a callback that takes a link and a
 * failure. The outcome reaches done, where an empty text means success, unless this object is gone
 * before the reply.
 */
#include "publisher/services/social_share.h"

#include "core/base/log.h"

#include <boost/archive/iterators/base64_from_binary.hpp>
#include <boost/archive/iterators/transform_width.hpp>
#include <pugixml.hpp>

namespace {

struct SharePage {
    std::string PublisherSettings::*Host;
    const char *Path, *TextField, *LinkField;
};
/// In the order of Socials.
constexpr SharePage SharePages[]{
    {&PublisherSettings::VkHost, "/share.php", "title", "url"},
    {&PublisherSettings::FacebookHost, "/sharer/sharer.php", nullptr, "u"},
    {&PublisherSettings::TwitterHost, "/share", "text", "url"},
    {&PublisherSettings::WeiboHost, "/share/share.php", "title", "pic"},
};

// Three bytes make four digits, and a shorter last group is filled up with '='. Four bytes give
// six digits and (3 - 4 % 3) % 3 = 2 signs; the outer % 3 turns 3 into 0 for a full group.
std::string Base64(std::string_view bytes)
{
    using namespace boost::archive::iterators;
    using Digits = base64_from_binary<transform_width<const char*, 6, 8>>;
    return std::string(Digits(bytes.data()), Digits(bytes.data() + bytes.size()))
           + std::string((3 - bytes.size() % 3) % 3, '=');
}

}

void SocialShare::ShareImage(Socials shareTo, std::string_view png, std::string shareText, Done done) const
{
    const SharePage& page = SharePages[std::size_t(shareTo)];
    const std::string host = _settings.*page.Host;
    if (host.empty() || _settings.ImageHost.empty())
        return done("No host for sharing is set up");
    // Captured by value, since the reply may come after this method has returned; the reference
    // page is copied as a whole SharePage.
    UploadImageToImgur(png, [=](const std::string& link, const std::string& failure) {
        if (link.empty())
            return done(failure.empty() ? "The reply has no link" : failure);
        HttpServices::Fields query;
        if (page.TextField)
            query.emplace_back(page.TextField, shareText);
        query.emplace_back(page.LinkField, link);
        Platform::Current().OpenUrl(host + page.Path + "?" + HttpServices::UrlEncoded(query));
        done("");
    });
}

void SocialShare::UploadImageToImgur(std::string_view png,
                                     std::function<void(const std::string&, const std::string&)> done) const
{
    HttpRequest request = HttpServices::POST(
        _settings.ImageHost + "/3/upload.xml",
        {{"image", Base64(png)}, {"name", "Varnu"}, {"title", "Title"}, {"description", "Description"}});
    request.Headers.emplace_back("Authorization", "Client-ID " + _settings.ImageClientId);
    _http.Send(request, [done](const HttpReply& reply) {
        if (!reply.Error.empty())
            return done("", reply.Error);
        pugi::xml_document answer;
        if (const auto result = answer.load_buffer(reply.Body.data(), reply.Body.size()); !result)
            return done("", result.description());
        // Without such a node find_node returns an empty handle, whose child_value is an empty
        // text, and ShareImage then reports the lack of a link.
        const std::string link =
            answer.find_node([](pugi::xml_node node) { return node.name() == std::string_view("link"); }).child_value();
        LogMessage(link);
        done(link, "");
    });
}
