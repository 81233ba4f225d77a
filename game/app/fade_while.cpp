#include "game/app/fade_while.h"

#include "game/app/scene_changer.h"
#include "game/features.h"
#include "game/render/fader.h"

namespace game {

engine::Task<> StayHere() {
  auto& fader = Fader::Instance();
  co_await engine::Until([&fader] { return !fader.IsFade(); });
  if (fader.GetState() == Fader::State::FADE_OUT_END && !SceneChanger::Instance().IsSceneChanging())
    fader.FadeStart(Fader::Type::FADE_IN, Fader::DEFAULT_FADE_TIME, false);
}
engine::Task<bool> FadeWhile(engine::Task<bool> asking) {
  auto& fader = Fader::Instance();
  const bool is_covered = fader.GetState() == Fader::State::FADE_OUT_END;
  if (asking.running() && !is_covered) fader.FadeStart(Fader::Type::FADE_OUT, Fader::DEFAULT_FADE_TIME, false);
  co_await engine::Until([asking] { return !asking.running() || ask::dialogs.is_open(); });
  if (asking.running()) StayHere();
  const bool may_go = co_await asking;
  if (!may_go) StayHere();
  co_return may_go;
}

}  // namespace game
