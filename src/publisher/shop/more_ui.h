#pragma once

#include <string>
#include <vector>

class Publisher;

/// Diamonds for those who tell of the game or look at the publisher's others.
class MoreUI {
public:
    static constexpr int Diamonds = 20;

    /// A visit that pays once on each installation.
    struct Page {
        std::string Option, Title, Url;
    };

    explicit MoreUI(Publisher& publisher) : _publisher(publisher) {}

    /// Those that have an address.
    std::vector<Page> Pages() const;
    void Visit(std::string_view option);
    /// Every share that the activity reports pays.
    void ShareCallBack() { Pay(); }

private:
    bool Pay();

    Publisher& _publisher;
};
