#pragma once

#include "core/base/describe.h"

#include <string>
#include <vector>

/// The cards of one rarity.
struct Summoning {
    std::vector<int> cardId;

    BOOST_DESCRIBE_CLASS(Summoning, (), (cardId), (), ())
};

/// The table "publisher". A host is a scheme and a name; where one is empty, nothing is sent.
struct PublisherSettings {
    std::string RemoteConfigHost, ApiHost;
    std::string ReviewUrl, FirstGameUrl, SecondGameUrl;
    std::string ImageHost, ImageClientId;
    std::string VkHost, FacebookHost, TwitterHost, WeiboHost;
    std::string StorageHost, StorageToken;
    /// From the common to the rarest.
    std::vector<Summoning> summoning;

    BOOST_DESCRIBE_CLASS(PublisherSettings, (),
                         (RemoteConfigHost, ApiHost, ReviewUrl, FirstGameUrl, SecondGameUrl, ImageHost, ImageClientId,
                          VkHost, FacebookHost, TwitterHost, WeiboHost, StorageHost, StorageToken, summoning),
                         (), ())
};
