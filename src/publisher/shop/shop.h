#pragma once

#include "publisher/services/http_services.h"

#include <ctime>

class Publisher;

/// Goods and cards for diamonds, or for adverts and the tales in their place. Its limits are kept in the options, so
/// they hold through all games.
class Shop {
public:
    /// One entry of the panel. It gives diamonds, a card, or an amount of each of its resources.
    struct Offer {
        const char* Id;
        int Price = 0; // in diamonds; without one it is had for an advert
        int Diamonds = 0, CardID = 0, Amount = 0;
        std::vector<std::string> Resources{};
        const char* Method = "";  // of the event "Cheats", which hands out the resources
        const char* Tip = "";     // tells what was received
        const char* Counter = ""; // the option that counts how often it was taken
        int Limit = 0;

        int Taken() const;
        bool IsUsedUp() const { return Limit > 0 && Taken() >= Limit; }
    };

    explicit Shop(Publisher& publisher) : _publisher(publisher) {}

    /// Only the first, until the shop is open and the player has played enough turns.
    std::vector<Offer> Offers() const;
    /// After so many turns of all his games the other offers come; 0 when they are here, or the publisher keeps the
    /// shop closed.
    int TurnsToOffers() const;
    /// Not in review mode.
    static bool HasButton();
    void Take(std::string_view offerId);

    void AskForFlags();
    /// A new day starts the daily counters anew. The server tells it, or where there is none the device's clock.
    void AskForServerTime();

private:
    void Buy(const Offer& offer);
    void Reward(const Offer& offer);
    /// Takes the price, gives the goods and counts it: all or nothing.
    void HandOver(const Offer& offer);
    void GetNowTime(const Json& reply);
    void BeginDay(std::time_t now);
    /// Where no host opens it, the game does.
    bool IsOpen() const;

    Publisher& _publisher;
    WinOHttpParent _flags, _clock;
};
