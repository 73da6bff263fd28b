#pragma once

#include "core/base/json_fields.h"
#include "core/base/platform.h"

#include <memory>

/// Sends requests. Their replies are dropped once it has ended.
class HttpServices {
public:
    /// Headers, or the fields of a form.
    using Fields = std::vector<std::pair<std::string, std::string>>;

    static HttpRequest GET(std::string url, Fields headers = {});
    static HttpRequest POST(std::string url, Fields headers, std::string body);
    static HttpRequest POST(std::string url, const Fields& form);
    /// As the body of a form or the query of an address.
    static std::string UrlEncoded(const Fields& fields);

    /// The reply has an error also when it only has a bad status.
    void Send(const HttpRequest& request, std::function<void(const HttpReply&)> done) const;

private:
    std::shared_ptr<int> _life = std::make_shared<int>();
};

/// Asks the publisher's servers for JSON, one request at a time.
class WinOHttpParent {
public:
    using JsonLoadOver = std::function<void(const Json& data)>;

    /// Nothing is sent without a host, or while a reply is awaited. A failure is only logged.
    void LoadData(const std::string& host, std::string_view path, JsonLoadOver over);
    void LoadData(const HttpRequest& request, JsonLoadOver over);
    /// Keeps the first value of the reply in that option, if it is a whole number.
    void LoadFlag(const std::string& host, std::string_view path, std::string option, std::function<void()> stored);

private:
    HttpServices _http;
    bool _isLoadingData = false;
};
