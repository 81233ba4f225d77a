#include "game/ui/kit/footballer_card.h"

#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/models/owned_footballer_data.h"
#include "game/render/avatar/portrait.h"
#include "game/ui/kit/colors.h"

namespace game {

COMPONENT(FootballerCard, engine::Component, size, points_at, back, face, front, tag, stars, position, name_text,
          total, level, ring, pin, points, flag, in_deck, new_mark, unique, awake, risen, veil)

CardFacts CardFacts::Of(const OwnedFootballerData& footballer) {
  CardFacts facts;
  facts.total = footballer.GetTotal();
  facts.level = footballer.level;
  facts.stars = footballer.limit_break;
  facts.is_unique = footballer.OwnedFootballerInfo().IsNft();
  if (!footballer.commonData) return facts;
  const CommonFootballerData& common = *footballer.commonData;
  facts.name = footballer.other_user_footballer_name.empty() ? common.name : footballer.other_user_footballer_name;
  facts.year = common.playing_year;
  facts.position = common.position_id;
  facts.rarity = common.rarity_id;
  facts.nationality = common.nationality_id;
  facts.looks = PlayerAvatar::AvatarInfomation::Of(common, footballer.other_uniform_number);
  return facts;
}

static void SetText(const engine::Ref<engine::Text>& text, const std::string& words) {
  if (text) text->SetText(words);
}
static void SetText(const engine::Ref<engine::GameObject>& mark, const std::string& words) {
  if (auto* text = mark ? mark->GetBelow<engine::Text>() : nullptr) text->SetText(words);
}
static void SetShown(const engine::Ref<engine::GameObject>& mark, bool on) {
  if (mark) mark->SetActive(on);
}

void FootballerCard::Show(const CardFacts& facts) {
  if (shown_ && facts == facts_) return;
  bool has_his_face = shown_ && facts.looks == facts_.looks;
  facts_ = facts;
  shown_ = true;
  ShowYarn();
  ShowWords();
  ShowMarks();
  if (!has_his_face) ShowFace();
}
void FootballerCard::Select(bool on) {
  facts_.is_selected = on;
  ShowCorner();
}
void FootballerCard::ShowFace() {
  if (facts_.looks) face->Show(*facts_.looks);
  else face->Clear();
}

void FootballerCard::ShowYarn() {
  int yarn = std::clamp(facts_.rarity, 1, Yarn::kCount);
  std::string sprite = "card_" + size + "_" + std::to_string(yarn);
  back->SetSprite(sprite + "_back");
  front->SetSprite(sprite + "_front");
  for (auto& text : {name_text, total, level}) if (text) text->SetColor(Yarn::TextOn(yarn));
  if (!stars) return;
  stars->SetColor(Yarn::StarsOn(yarn));
  stars->object().SetActive(facts_.stars > 0);
  stars->object().SetSize({stars->NativeSize().x, stars->NativeSize().y * facts_.stars});
}
void FootballerCard::ShowWords() {
  bool keeps = facts_.position == FootballerPositionType::GK;
  tag->SetSprite("tag_" + size + (keeps ? "_keeper" : ""));
  position->SetColor(keeps ? Colors::kInk : Colors::kChalk);
  SetText(position, Say("MSG_COMMON_T_POSITION" + std::to_string(static_cast<int>(facts_.position))));
  SetText(name_text, size == "l" ? facts_.FullName() : facts_.name);
  SetText(total, std::to_string(facts_.total));
  auto short_or_long = size == "l" ? "MSG_CARD_T_LEVEL" : "MSG_CARD_T_LEVEL_SHORT";
  SetText(level, Say(short_or_long, facts_.level));
}
void FootballerCard::ShowMarks() {
  SetShown(flag, facts_.nationality != 0 && GameCommonManager::SetNationalityImage(flag.Get(), facts_.nationality));
  SetShown(in_deck, facts_.is_in_deck);
  SetShown(unique, facts_.is_unique);
  SetShown(awake, facts_.awake > 0 && (size == "l" || !facts_.is_unique));   // smaller ones have no room for both
  SetText(awake, Say("MSG_COMMON_T_PLAYER_AWAKE", facts_.awake));
  SetShown(risen, facts_.risen_from > 0);
  SetText(risen, Say("MSG_CARD_T_RISEN", facts_.risen_from, facts_.level));
  SetShown(veil, !facts_.unavailable.empty());
  SetText(veil, facts_.unavailable);
  ShowCorner();
}
void FootballerCard::ShowCorner() {
  using Pin = CardFacts::Pin;
  const bool is_free = !facts_.is_selected, has_pin = is_free && facts_.pin != Pin::None;
  SetShown(ring, facts_.is_selected);
  SetShown(pin, has_pin);
  const bool has_room = !has_pin || size == "l" || !facts_.nationality;   // smaller ones have their flag there
  SetShown(points, is_free && has_room && facts_.points > 0);
  SetText(points, std::to_string(facts_.points));
  if (points)
    points->SetPosition(has_pin ? engine::Vec3(pin->placement().position.x, points_at.y - pin->placement().size.y) : engine::Vec3(points_at));
  SetShown(new_mark, is_free && !has_pin && facts_.points <= 0 && facts_.is_new);
  if (auto* image = pin ? pin->Get<engine::Image>() : nullptr; image && facts_.pin != Pin::None)
    image->SetSprite(facts_.pin == Pin::Locked ? "pin_lock" : facts_.pin == Pin::Captain ? "pin_captain" : "pin_booked");
}

}  // namespace game
