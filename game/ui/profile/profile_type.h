#pragma once
// From where a profile is opened, and what it shows and allows because of that.
namespace game {

struct ProfileTypes {
  enum class Type {
    INVALID = -1, DEFAULT, ABROAD, TRADE, TRADE_OPPONENT, SELL, CLUBHOUSE, FRIEND, OPPOSING_TEAM, SCOUT_LIST,
    SCOUT_RESULT, PRESENT_BOX, RENTAL, AWARD, MEDAL, POINT_ERASER, ALL
  };
  enum class DispType {
    Invalid = -1, Default, ClubHouse, SellScene, Friend, ChangeLimit,
    ParameterMask,   // an opponent's abilities are question marks, unless the game's constants show them
    Rental, Award
  };
  static constexpr DispType DispOf(Type type) {
    switch (type) {
      case Type::DEFAULT: case Type::ABROAD: case Type::TRADE: case Type::POINT_ERASER: return DispType::Default;
      case Type::TRADE_OPPONENT: case Type::MEDAL: return DispType::ChangeLimit;
      case Type::SELL: return DispType::SellScene;
      case Type::CLUBHOUSE: return DispType::ClubHouse;
      case Type::FRIEND: case Type::SCOUT_LIST: case Type::PRESENT_BOX: return DispType::Friend;
      case Type::OPPOSING_TEAM: return DispType::ParameterMask;
      case Type::SCOUT_RESULT: case Type::AWARD: return DispType::Award;
      case Type::RENTAL: return DispType::Rental;
      case Type::INVALID: case Type::ALL: break;
    }
    return DispType::Invalid;
  }
  static constexpr bool CanGrow(DispType type) { return type == DispType::Default || type == DispType::ClubHouse; }
};

}  // namespace game
