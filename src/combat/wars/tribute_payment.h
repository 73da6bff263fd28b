#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// The price of a war given up: each turn a share of the stores is carried off.
class TributePayment : public CountedEvent {
public:
    static constexpr float TollValue = 10; // percent
    static constexpr int TollDuration = 20;

    /// A tribute that is being paid keeps its receiver.
    static void PayTo(std::string_view societyId);

    void Begin() override;
    void Update() override;
    void End() override;

    void ShowTributePayment();
    void OnShowEnemyClick();

private:
    std::string ReceiverName() const;
    void ShowDebt(const char* text);
    void Show(const char* header, std::string message, const char* fresco);

    std::string _payToSocietyId;

    BOOST_DESCRIBE_CLASS(TributePayment, (CountedEvent), (ShowTributePayment, OnShowEnemyClick), (), (_payToSocietyId))
};

}
