#pragma once

namespace lumaro {

// Stores the player of the previous session in this process, so that a session start can detect another account.
class AppPreviousSessionData final : public Object {
 public:
  void SetClide(std::string value) { clide = std::move(value); }
  bool HasClideChanged(const std::string& newClide) const { return !clide.empty() && clide != newClide; }

 private:
  std::string clide;  // empty before the first session
};

}  // namespace lumaro
