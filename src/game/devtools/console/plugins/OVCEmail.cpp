/*
 * Adds the e-mail entries to the console's menu and builds a "mailto:" link from the address, the
 * subject and the log. The link has a limited length, so SendEmail first measures the fixed parts
 * and gives Body the rest as its budget. All sizes are counted after escaping, since that is the
 * form in which the text takes up room. If the link can't be opened, the same text is built again
 * without a limit and written to a file.
 */
#include "game/devtools/console/plugins/OVCEmail.h"

#include <ranges>

#include "core/storage/Files.h"
#include "engine/app/Application.h"
#include "engine/app/PlatformServices.h"
#include "game/app/logging/GameLogging.h"
#include "game/devtools/console/OVConsole.h"
#include "game/devtools/console/plugins/OVEmailEntry.h"

namespace lumaro {

static constexpr auto kEmailEntry = "Email", kSetEmailEntry = "dev/Set Email";

static std::string EscapeForMailLink(std::string_view text, std::string_view keep = "") {
  constexpr std::string_view reserved = " @&;:<>=?\"'/\\!#%+$,{}|^[]`";
  constexpr std::string_view digits = "0123456789abcdef";
  std::string escaped;
  for (char letter : text) {
    // Where char is signed, a byte above 127 would be negative and give a wrong index into
    // `digits`.
    const auto byte = static_cast<unsigned char>(letter);
    const bool isPlain = byte >= 32 && byte <= 126 && reserved.find(letter) == reserved.npos;
    // Characters in `keep` stay as they are even if reserved. Others become "%" and two hex
    // digits: a space is 32, 32 / 16 = 2 and 32 % 16 = 0, so it becomes "%20".
    if (isPlain || keep.find(letter) != keep.npos) escaped += letter;
    else escaped += {'%', digits[byte / 16], digits[byte % 16]};
  }
  return escaped;
}

OVCEmail* OVCEmail::RegisterToConsole(const std::string& to, const std::string& subject) {
  if (!OVConsole::Exists()) return nullptr;
  auto& email = (*OVConsole::instance)->RegisterPlugin<OVCEmail>();
  // An empty argument leaves the current value, such as the default subject.
  if (!to.empty()) email.To = to;
  if (!subject.empty()) email.Subject = subject;
  return &email;
}

void OVCEmail::OnCreated() {
  OVConsole::AddMenu(kEmailEntry, {this, &OVCEmail::SendEmail});
  OVConsole::AddMenu(kSetEmailEntry, {this, &OVCEmail::SetEmail});
}

void OVCEmail::OnDestroyed() {
  OVConsole::RemoveMenu(kEmailEntry);
  OVConsole::RemoveMenu(kSetEmailEntry);
}

void OVCEmail::SetEmail() {
  OVConsole& console = *GetComponent<OVConsole>();
  console.RegisterPlugin<OVEmailEntry>();
  console.SetVisible(false);
}

std::string OVCEmail::URLPart(std::string_view prefix, std::string_view body) {
  return body.empty() ? "" : Concat(prefix, EscapeForMailLink(body));
}

void OVCEmail::SendEmail() {
  const std::string saved = OVEmailEntry::GetSavedEmail();
  // A saved address goes before To. The comma stays unescaped so that it can separate several
  // addresses.
  const std::string address = EscapeForMailLink(saved.empty() ? To : saved, /*keep=*/"@,");
  const std::string start = Concat("mailto:", address, "?", URLPart("subject=", Subject));
  // Formatting an empty text shows how much PostFormatter adds by itself.
  const std::size_t taken = start.size() + (PostFormatter ? EscapeForMailLink(PostFormatter("")).size() : 0);
  const auto text = [this](std::size_t room) { return PostFormatter ? PostFormatter(Body(room)) : Body(room); };
  // Without std::min, a start longer than the limit would make the unsigned subtraction wrap to a
  // huge room instead of 0.
  const std::string link = start + URLPart("&body=", text(kLongestLink - std::min(taken, kLongestLink)));
  if (PlatformServices::Current().urlOpener->Open(link)) return;
  const std::string file = Application::PersistentDataPath() + "/console-log.txt";
  WriteTextFile(file, text(std::numeric_limits<std::size_t>::max()));
  Logger::WarnCh("App", "This device has no program for e-mails. The log is in", file);
}

// Returns the newest log lines that fit into `room` bytes of the link.
std::string OVCEmail::Body(std::size_t room) const {
  const std::vector<LogEntry> lines = Logger::Ring()->GetLatestLines(std::numeric_limits<int>::max());
  std::vector<std::string> texts;  // newest first
  std::size_t used = 0;
  // With a room of 100 and sizes of 40, 120, 50 and 30 from the newest on, 40 is taken, 120 is
  // skipped, 50 brings the sum to 90, and 30 would make 120, so the loop ends with two lines kept.
  for (const LogEntry& line : std::views::reverse(lines)) {
    std::string text = Formatter ? Formatter(line) : GameLogging::DefaultFormatter(line);
    const std::size_t size = EscapeForMailLink(text).size();
    if (size > room) continue;  // skips only this line, because older lines may still fit
    used += size;
    if (used > room) break;
    texts.push_back(std::move(text));
  }
  if (!Inverted) std::ranges::reverse(texts);

  std::string body;
  if (texts.size() < lines.size()) body = Concat("Lines left out for length: ", lines.size() - texts.size(), "\n");
  // The texts are joined without a separator, so line breaks have to come from the formatter.
  for (const std::string& text : texts) body += text;
  return body;
}

}  // namespace lumaro
