#pragma once
// Switches a part of a screen between named looks: tabs, badges, empty lists, errors. Each look is a group with a tag;
// the components in a group know how to show and how to unshow themselves.
//
//   <SwitcherBehaviour>
//     <m_groups m_tag="On" m_components="Lamp"/>
//     <m_groups m_tag="Off" m_components="Shade"/>
//   </SwitcherBehaviour>
//   behaviour->GetSwitcher().OnUpdate("On");
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/component.h"

namespace game {

// Groups are switched off again at every change, so both must be harmless when called twice.
class ISwticher {
 public:
  virtual ~ISwticher() = default;
  virtual void Activate() = 0;
  virtual void DeActivate() = 0;
};

class SwitchableAction : public ISwticher {
 public:
  using Action = std::function<void()>;
  SwitchableAction(Action on_active, Action on_deactive)
      : m_onActive(std::move(on_active)), m_onDeactive(std::move(on_deactive)) {}
  void Activate() override { if (m_onActive) m_onActive(); }
  void DeActivate() override { if (m_onDeactive) m_onDeactive(); }

 private:
  Action m_onActive, m_onDeactive;
};

class SwitcherGroup {
 public:
  explicit SwitcherGroup(std::string tag) : m_tag(std::move(tag)) {}
  const std::string& Tag() const { return m_tag; }
  void Register(std::shared_ptr<ISwticher> component);   // an empty one is skipped
  void Activate();
  void DeActivate();

 private:
  std::string m_tag;
  std::vector<std::shared_ptr<ISwticher>> m_components;
};

class Switcher {
 public:
  void Add(std::shared_ptr<SwitcherGroup> group);
  void Add(std::shared_ptr<Switcher> related);   // follows this one
  void Remove(const std::shared_ptr<SwitcherGroup>& group);
  void Remove(const std::shared_ptr<Switcher>& related);
  void Remove(std::string_view tag);
  std::shared_ptr<SwitcherGroup> GetGroup(std::string_view tag) const;   // the first one, or none

  // Switches every other group off, then all groups of this tag on. Nothing happens when it is the present one.
  void OnUpdate(const std::string& tag);
  void OnUpdate(bool on) { OnUpdate(std::string(on ? "On" : "Off")); }
  void OnUpdate(const char* tag) { OnUpdate(std::string(tag)); }

 private:
  std::vector<std::shared_ptr<SwitcherGroup>> m_groups;
  std::vector<std::shared_ptr<Switcher>> m_relatedSwitchers;
  std::string m_currentTag;
};

// ---- in scene files

class SwitchableComponent : public engine::Component, public ISwticher {};

struct SwitcherGroupBehaviour {
  std::string m_tag;
  std::vector<engine::Ref<SwitchableComponent>> m_components;
  FIELDS(m_tag, m_components)
  std::shared_ptr<SwitcherGroup> Build() const;
};

class SwitcherBehaviour : public engine::Component {
 public:
  Switcher& GetSwitcher();   // with the groups of the scene file; the same from the first call on
  std::vector<SwitcherGroupBehaviour> m_groups;
  void Describe(engine::Fields& fields) override;

 private:
  std::shared_ptr<Switcher> m_switcher;
};

}  // namespace game
