#pragma once

namespace velumen {

/// `Pan` is the soup pot.
enum class Cooktool : int { All, FryingPan, Pan, Oven };
inline constexpr Cooktool kCooktools[] = {Cooktool::FryingPan, Cooktool::Pan, Cooktool::Oven};

enum class Taste : int { All, Sweet, Salty, Bitter, Sour, Delicious, Basic };
inline constexpr int kTasteCount = 6;

/// The kind of day that a dish is for.
enum class Cookday : int { All, Normal, Events, BirthDay, Other };

/// How well the mini game went: one to three stars.
enum class CookResult : int { None, Complete, Success, GreatSuccess };

/// The server's verdict on a dish that was served. `Feeling`: it is what the wizard felt like today.
enum class EatResultType : int { Favorite = 1, Feeling, Hungry, Satisfaction, Gratitude, Displeasure, Event };

enum class FoodId : int { none = 0 };
enum class SatietyType : int {};

}  // namespace velumen
