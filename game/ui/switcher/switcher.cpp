/*
 * Turns a tag into a look: a switcher remembers the tag last given, calls its groups accordingly
 * and then passes the tag on to related switchers. For scene files the switcher is built on first
 * request, with each component wrapped in two actions that check its reference at every call.
 */
#include "game/ui/switcher/switcher.h"

namespace game {

COMPONENT(SwitcherBehaviour, engine::Component, m_groups)

void SwitcherGroup::Register(std::shared_ptr<ISwticher> component) {
  if (component) m_components.push_back(std::move(component));
}
void SwitcherGroup::Activate() {
  for (auto& component : m_components) component->Activate();
}
void SwitcherGroup::DeActivate() {
  for (auto& component : m_components) component->DeActivate();
}

template <class T> static void Append(std::vector<T>& to, T item) {
  if (item) to.push_back(std::move(item));
}
template <class T> static void EraseFirst(std::vector<T>& from, const T& item) {
  if (auto at = std::ranges::find(from, item); at != from.end()) from.erase(at);
}
// A group added while its tag is the present one isn't switched on by this; it is first called
// when the tag changes.
void Switcher::Add(std::shared_ptr<SwitcherGroup> group) { Append(m_groups, std::move(group)); }
void Switcher::Add(std::shared_ptr<Switcher> related) { Append(m_relatedSwitchers, std::move(related)); }
void Switcher::Remove(const std::shared_ptr<SwitcherGroup>& group) { EraseFirst(m_groups, group); }
void Switcher::Remove(const std::shared_ptr<Switcher>& related) { EraseFirst(m_relatedSwitchers, related); }
void Switcher::Remove(std::string_view tag) {
  std::erase_if(m_groups, [&](auto& group) { return group->Tag() == tag; });
}
std::shared_ptr<SwitcherGroup> Switcher::GetGroup(std::string_view tag) const {
  auto at = std::ranges::find_if(m_groups, [&](auto& group) { return group->Tag() == tag; });
  return at == m_groups.end() ? nullptr : *at;
}

void Switcher::OnUpdate(const std::string& tag) {
  if (m_currentTag == tag) return;
  // Stored before anything is called, so that two switchers which follow each other come to an
  // end: the call that comes back finds this tag already present and returns.
  m_currentTag = tag;
  // Off comes before on: a component that belongs to both an old group and the new one would
  // otherwise end up off.
  for (auto& group : m_groups) if (group->Tag() != tag) group->DeActivate();
  for (auto& group : m_groups) if (group->Tag() == tag) group->Activate();
  for (auto& related : m_relatedSwitchers) related->OnUpdate(tag);
}

// ---- in scene files

static std::shared_ptr<ISwticher> Held(const engine::Ref<SwitchableComponent>& component) {
  return std::make_shared<SwitchableAction>([component] { if (component) component->Activate(); },
                                            [component] { if (component) component->DeActivate(); });
}
std::shared_ptr<SwitcherGroup> SwitcherGroupBehaviour::Build() const {
  auto group = std::make_shared<SwitcherGroup>(m_tag);
  for (auto& component : m_components) group->Register(Held(component));
  return group;
}
Switcher& SwitcherBehaviour::GetSwitcher() {
  if (!m_switcher) {
    m_switcher = std::make_shared<Switcher>();
    for (auto& group : m_groups) m_switcher->Add(group.Build());
  }
  return *m_switcher;
}

}  // namespace game
