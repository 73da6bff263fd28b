/*
 * Builds requests, sends them through the platform and turns JSON replies into values or stored
 * options. LoadFlag rests on LoadData, which rests on HttpServices::Send; each layer hands the
 * next a callback and filters out what it cannot use, so the callback given to LoadData sees only
 * parsed JSON. One WinOHttpParent carries a single request at a time, and _isLoadingData drops
 * what is asked meanwhile.
 */
#include "publisher/services/http_services.h"

#include "core/base/log.h"
#include "core/settings/global_state.h"

#include <boost/json/parse.hpp>

namespace {

std::string PercentEncoded(std::string_view text)
{
    constexpr std::string_view Plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
    constexpr std::string_view Digits = "0123456789ABCDEF";
    std::string encoded;
    // Unsigned, since a negative char would give a negative index into Digits. The byte 195
    // becomes %C3: 195 / 16 = 12 and 195 % 16 = 3.
    for (const unsigned char byte : text)
        if (Plain.find(char(byte)) != Plain.npos)
            encoded += char(byte);
        else
            encoded += {'%', Digits[byte / 16], Digits[byte % 16]};
    return encoded;
}

const Json* FirstValue(const Json& data)
{
    if (const auto* list = data.if_array(); list && !list->empty())
        return &list->front();
    if (const auto* members = data.if_object(); members && !members->empty())
        return &members->begin()->value();
    return nullptr;
}

}

HttpRequest HttpServices::GET(std::string url, Fields headers)
{
    return {std::move(url), std::move(headers), false, {}};
}

HttpRequest HttpServices::POST(std::string url, Fields headers, std::string body)
{
    return {std::move(url), std::move(headers), true, std::move(body)};
}

HttpRequest HttpServices::POST(std::string url, const Fields& form)
{
    return POST(std::move(url), {{"Content-Type", "application/x-www-form-urlencoded"}}, UrlEncoded(form));
}

std::string HttpServices::UrlEncoded(const Fields& fields)
{
    std::string text;
    for (const auto& [name, value] : fields)
        text += (text.empty() ? "" : "&") + PercentEncoded(name) + "=" + PercentEncoded(value);
    return text;
}

void HttpServices::Send(const HttpRequest& request, std::function<void(const HttpReply&)> done) const
{
    // The weak pointer expires with this object, so a callback that captured the owner of an
    // HttpServices member is not run after that owner is gone.
    Platform::Current().SendRequest(request, [life = std::weak_ptr(_life), done](const HttpReply& reply) {
        if (life.expired())
            return;
        if (reply.Error.empty() && reply.Status / 100 != 2)
            done({reply.Status, {}, "The server answered with status " + std::to_string(reply.Status)});
        else
            done(reply);
    });
}

void WinOHttpParent::LoadData(const std::string& host, std::string_view path, JsonLoadOver over)
{
    if (!host.empty())
        LoadData(HttpServices::GET(host + "/" + std::string(path)), std::move(over));
}

void WinOHttpParent::LoadData(const HttpRequest& request, JsonLoadOver over)
{
    if (std::exchange(_isLoadingData, true))
        return;
    _http.Send(request, [this, over](const HttpReply& reply) {
        // Cleared before anything else, so a failure does not block later requests and the
        // callback may send the next one through the same object, as Shop::AskForFlags does.
        _isLoadingData = false;
        if (!reply.Error.empty())
            return LogError(reply.Error);
        boost::system::error_code error;
        const Json data = boost::json::parse(reply.Body, error);
        if (error)
            return LogError("The server's reply is no JSON: " + error.message());
        over(data);
    });
}

void WinOHttpParent::LoadFlag(const std::string& host, std::string_view path, std::string option,
                              std::function<void()> stored)
{
    LoadData(host, path, [option, stored](const Json& data) {
        const Json* first = FirstValue(data);
        // The range is checked before the cast to int, which would change a larger number. A
        // refused value leaves the option as it was.
        if (!first || !first->is_int64() || !std::in_range<int>(first->get_int64()))
            return;
        GlobalState::Instance().setInt(option, int(first->get_int64()));
        stored();
    });
}
