#pragma once

namespace lumaro {

// Remembers who played the previous session of this process, so that a session start notices a change of account.
class AppPreviousSessionData final : public Object {
 public:
  void SetClide(std::string value) { clide = std::move(value); }
  bool HasClideChanged(const std::string& newClide) const { return !clide.empty() && clide != newClide; }

 private:
  std::string clide;  // empty before the first session
};

}  // namespace lumaro
