#pragma once

#include <string_view>

/// What the realm has, and what it is going to need.
namespace Needs {

constexpr std::string_view Goods[] = {"food", "production", "luxury", "authority", "army", "culture"};

/// Up to this size a people must grow to get anywhere, and food is all that counts.
constexpr int SmallPeople = 10;

float Stock(std::string_view id);
float Income(std::string_view id);
/// What there will be in some turns, if all goes on as it is.
float Outlook(std::string_view id, int turns);
/// What is being put by for the next trial.
float Savings(std::string_view id);
/// What there is beyond that.
float Spare(std::string_view id);
/// Of one more a turn, at that income: the further the store will be from what is wanted, the more.
float Worth(std::string_view id, float income);

}
