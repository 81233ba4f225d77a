#pragma once
// Takes pictures of footballers for lists and cards, a few a frame. What a card needs is Portrait (portrait.h); this is
// for whoever wants to choose pose and camera:
//
//   RenderPlayer::GetInstance().RenderRequest(avatar, {.mMotion = "StatusStandA", .mMotionNormalizedTime = 0.5f},
//       [picture](std::shared_ptr<engine::Texture> taken) { if (taken && picture) picture->SetTexture(taken); });
//
// A double stands before the camera: the footballer himself stays where he is, as he is.
#include <deque>
#include <list>
#include <optional>

#include "engine/core/callback.h"
#include "game/render/avatar/avatar_controller.h"

namespace engine {
class Camera;
class Daylight;
class Texture;
}  // namespace engine

namespace game {

class RenderPlayer : public engine::Component {
 public:
  enum class ResolutionSize { SIZE_64, SIZE_128, SIZE_256, SIZE_512, ALL };
  enum class CameraType {   // each a camera of the template
    DEFAULT, FORMATION_PANEL, PROFILE_PANEL, SCOUT_RESULT, TRANING, ABROAD, CUP_AWARD1, CUP_AWARD2, ICON, SHOP_ICON, CUT,
    TOP_BANNER, ALL
  };
  enum class RequestTag { Default, Formation, HelperSortList };   // to withdraw all of a screen's at once
  enum class Priority { LAST, TOP };
  static constexpr uint32_t REQUEST_HANDLE_NULL = 0;
  static constexpr const char *ANIMATOR_STAND_A = "ScoutStandA", *ANIMATOR_STAND_B = "StandB",
                              *ANIMATOR_STAND_G = "ScoutStandG", *ANIMATOR_STAND_H = "ScoutStandH",
                              *ANIMATOR_STATUS_STAND_A = "StatusStandA", *ANIMATOR_STATUS_STAND_B = "StatusStandB",
                              *ANIMATOR_STATUS_STAND_C = "StatusStandC";

  struct RenderSetting {
    std::string mMotion;                   // a state of the machine below
    float mMotionNormalizedTime = 0;       // at which share of it
    bool mUseBodySize = false;             // tall footballers are tall in the picture, too
    CameraType mCameraType = CameraType::DEFAULT;
    ResolutionSize mSize = ResolutionSize::SIZE_128;
    std::string mAnimationController;      // a machine's file; none: all motions of footballers
    bool operator==(const RenderSetting&) const = default;
  };
  // Called once for each request: without a picture when it has been withdrawn, or when the footballer has gone.
  using Picture = std::shared_ptr<engine::Texture>;
  using Callback = engine::Callback<void(Picture picture)>;

  static RenderPlayer& GetInstance();      // made on first use; sleeps while nobody wants a picture
  static bool IsExistInstance() { return static_cast<bool>(m_instance); }

  // The avatar needs no body: he gets one for as long as it takes. `keep`: the picture may be one taken earlier, and is
  // kept for others who look the same. `place`: where it is to be seen; the sooner that is, the sooner it is taken.
  uint32_t RenderRequest(PlayerAvatar::AvatarController* avatar, const RenderSetting& setting, Callback callback,
                         bool keep = false, Priority priority = Priority::LAST, const engine::GameObject* place = nullptr);
  Picture GetKept(const PlayerAvatar::AvatarInfomation& looks, const RenderSetting& setting);   // or none

  void BeginRequestTag(RequestTag tag) { m_requestTag = tag; }   // for the requests from here on
  void EndRequestTag() { m_requestTag = RequestTag::Default; }
  void RemoveRequest(RequestTag tag);
  void RemoveRequest(uint32_t handle);
  void ClearRequest();
  void ResetTextureBackUp();               // forgets all pictures as well
  int RequestCount() const { return m_list.size(); }             // without the one that is being served
  bool RenderEnable() const { return enabled(); }
  void RenderEnable(bool on) { Enable(on); }
  static const char* GetDefaultMotionTag(CameraType type);       // none for the last ones
  void Describe(engine::Fields& fields) override;

 private:
  struct RenderQue {
    engine::Ref<PlayerAvatar::AvatarController> mAvatar;
    RenderSetting mSetting;
    Callback mCB;
    bool mUseTextureHolder = false;
    RequestTag m_RequestTag = RequestTag::Default;
    uint32_t m_RequestHandle = REQUEST_HANDLE_NULL;
    engine::Ref<const engine::GameObject> place;
    int distance = 0;                      // of that place from the player's eyes
  };
  struct TextureHolder {
    Picture texture;
    PlayerAvatar::AvatarInfomation looks;
    RenderSetting mSetting;
  };
  void OnCreate() override;
  void OnLateFrame() override;
  void OnDestroy() override { ClearRequest(); }
  void PaintAhead();
  bool Serve();                            // false: it has to wait
  bool Begin();                            // with the next whose face is ready
  void End(Picture picture);
  template <class F> void Remove(const F& is_meant);
  Picture FindKept(const RenderQue& que);
  Picture TakePicture(const engine::GameObject& body, const RenderSetting& setting);

  static inline engine::Ref<RenderPlayer> m_instance;
  static inline uint32_t s_requestHandle = REQUEST_HANDLE_NULL;
  engine::Ref<engine::GameObject> eBox;
  engine::Ref<engine::Daylight> light;
  std::vector<engine::Ref<engine::Camera>> eCameraList;
  std::array<std::shared_ptr<engine::Texture>, 4> eRenderTexture;
  std::deque<RenderQue> m_list;
  std::optional<RenderQue> m_que;          // in service
  std::list<TextureHolder> m_texture_manager;   // the one used last comes first
  RequestTag m_requestTag = RequestTag::Default;
};

}  // namespace game
