#pragma once
#include "core/logging/LogEntry.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

using OVCEmailFormatter = Func<std::string, const LogEntry&>;
using OVCEmailPostFormatter = Func<std::string, const std::string&>;

// Adds two menu entries. "Email" passes the log to the device's mail application. "dev/Set Email" sets the address.
class OVCEmail final : public Component {
 public:
  // A desktop starts a program with the link as an argument. An argument can have at most 128 KiB.
  static constexpr std::size_t kLongestLink = 120 * 1024;

  // Null when there is no console.
  static OVCEmail* RegisterToConsole(const std::string& to, const std::string& subject);

  std::string To;  // used until the tester has saved an address
  std::string Subject = "Console Log";
  bool Inverted = false;                // true: the newest line is first
  OVCEmailFormatter Formatter;          // formats one line; null: GameLogging::DefaultFormatter
  OVCEmailPostFormatter PostFormatter;  // changes the whole text; optional

  // Sends the newest lines that fit into a link; the text says how many lines are missing. Without a mail application,
  // saves the log to a file, and logs its path.
  void SendEmail();
  void SetEmail();  // hides the console and asks for the address
  static std::string URLPart(std::string_view prefix, std::string_view body);  // empty when the body is empty

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  std::string Body(std::size_t room) const;

 public:
  using Authored = Fields<Component, &OVCEmail::To, &OVCEmail::Subject, &OVCEmail::Inverted>;
};

}  // namespace lumaro
