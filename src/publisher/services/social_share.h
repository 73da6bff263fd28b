#pragma once

#include "publisher/publisher_settings.h"
#include "publisher/services/http_services.h"

enum class Socials { vk, fb, twitter, weibo };

/// Puts a picture on an image host and opens the page of a social site that passes its link on.
class SocialShare {
public:
    /// With the reason of a failure, or empty.
    using Done = std::function<void(const std::string& failure)>;

    explicit SocialShare(const PublisherSettings& settings) : _settings(settings) {}

    void ShareImage(Socials shareTo, std::string_view png, std::string shareText, Done done) const;

private:
    /// The link is empty when the reply has none.
    void UploadImageToImgur(std::string_view png,
                            std::function<void(const std::string& link, const std::string& failure)> done) const;

    const PublisherSettings& _settings;
    HttpServices _http;
};
