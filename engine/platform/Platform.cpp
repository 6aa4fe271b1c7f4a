/*
 * Carries small requests to the desktop through SDL and a notifier program, or merely records them
 * while `isDesktop` is false. One DeviceFacts service holds that switch, the record, the notifiers
 * still running and the device's id. A request is written into the record first and then tried on
 * the desktop, where a failure ends in the log and not in an exception. The id stands apart: it
 * comes from a file in the persistent folder, whether or not there is a desktop.
 */
#include "engine/platform/Platform.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/data/Digest.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/jobs/Job.h"
#include "engine/net/Url.h"

#include <SDL.h>
#include <openssl/rand.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

namespace orvane {
namespace {

constexpr std::size_t idBytes = 16;

struct DeviceFacts {
    bool isDesktop = false;
    Platform::Record asked;
    std::vector<pid_t> notifiers;
    std::string id; // Once somebody has asked.
};

// Spaces and control characters are refused along with foreign schemes. The letter is taken as
// unsigned, or the bytes of UTF-8 text above 127 could be negative and be refused too.
bool IsFitForBrowser(std::string_view url) {
    return IsWebAddress(url) && std::ranges::none_of(url, [](unsigned char letter) { return letter <= ' '; });
}

bool RumbleControllers() {
    // The controllers are started at the first rumble, and only once, since SDL counts each start
    // of a subsystem.
    if (SDL_WasInit(SDL_INIT_GAMECONTROLLER) == 0 && SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER) != 0) return false;
    constexpr Uint16 strength = 0xC000;
    constexpr Uint32 milliseconds = 300;
    bool felt = false;
    for (int index = 0; index < SDL_NumJoysticks(); ++index) {
        // It stays open, because closing it would end the rumble; SDL closes it at the end of the run.
        SDL_GameController* controller = SDL_IsGameController(index) ? SDL_GameControllerOpen(index) : nullptr;
        // The right side is evaluated even when `felt` is already true, so every controller gets
        // its rumble. One success is enough for the result.
        felt |= controller && SDL_GameControllerRumble(controller, strength, strength, milliseconds) == 0;
    }
    return felt;
}

// Without a shell, so that the texts are never more than arguments.
bool StartNotifier(std::string title, std::string text) {
    std::string program = "notify-send";
    // Ends the options, so that a title beginning with a dash is still shown as a title.
    std::string endOfOptions = "--";
    // The call wants writable texts and a null at the end. That is why title and text come in as
    // copies.
    char* const arguments[] = {program.data(), endOfOptions.data(), title.data(), text.data(), nullptr};
    pid_t child = 0;
    if (posix_spawnp(&child, program.c_str(), nullptr, nullptr, arguments, environ) != 0) return false;
    // What has ended stays listed by the system until somebody asks.
    std::vector<pid_t>& notifiers = Service<DeviceFacts>().notifiers;
    notifiers.push_back(child);
    // With WNOHANG the answer is 0 only while the child still runs. Its id means that it has ended
    // and is now released, and -1 that there is nothing to wait for; both leave the list.
    std::erase_if(notifiers, [](pid_t started) { return waitpid(started, nullptr, WNOHANG) != 0; });
    return true;
}

// What the file holds, or a new one that it will hold.
std::string KeptId(const std::filesystem::path& file) {
    // Each byte is written as two hexadecimal digits, so 16 bytes make 32 letters. Only the length
    // is checked: a file of any other length counts as damaged.
    if (const auto kept = Files::Read(file); kept && kept->size() == 2 * idBytes) return *kept;
    if (Files::Exists(file) && !Files::SetAside(file)) Log::Warn("{} is damaged and stays so", file.string());

    unsigned char bytes[idBytes]{};
    // Without this check a failed draw could give an id made of the zeros that the array starts
    // with, the same on every such device.
    if (RAND_bytes(bytes, idBytes) != 1) throw std::runtime_error("No random bytes for the device's id");
    const std::string id = digest::Hex(bytes);
    // The outcome is not looked at. If the save fails, the id still holds for this run, and the
    // next run draws another.
    Job<bool>(Workplace::Settings, [file, id] { return Files::Save(file, id); });
    return id;
}

} // namespace

void Platform::UseDesktop() {
    Service<DeviceFacts>().isDesktop = true;
}

const Platform::Record& Platform::Asked() {
    return Service<DeviceFacts>().asked;
}

void Platform::SetClipboardText(std::string_view text) {
    DeviceFacts& device = Service<DeviceFacts>();
    device.asked.clipboard = text;
    // SDL needs a text that ends in a null, which a string_view does not promise, so it gets the
    // recorded copy.
    if (device.isDesktop && SDL_SetClipboardText(device.asked.clipboard.c_str()) != 0)
        Log::Warn("The clipboard cannot be written: {}", SDL_GetError());
}

std::string Platform::ClipboardText() {
    const DeviceFacts& device = Service<DeviceFacts>();
    if (!device.isDesktop) return device.asked.clipboard;
    // SDL hands over memory that has to be given back with SDL_free.
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

bool Platform::OpenUrl(std::string_view url) {
    if (!IsFitForBrowser(url)) {
        Log::Warn("Not opened, because it is no web address: {}", url);
        return false;
    }
    DeviceFacts& device = Service<DeviceFacts>();
    // Refused addresses never get here, so the record holds only those that passed the check,
    // including any that no browser opened.
    const std::string& address = device.asked.openedUrls.emplace_back(url);
    // Without a desktop, recording counts as opening.
    if (!device.isDesktop || SDL_OpenURL(address.c_str()) == 0) return true;
    Log::Warn("There is no browser to open {}", url);
    return false;
}

void Platform::Vibrate() {
    DeviceFacts& device = Service<DeviceFacts>();
    ++device.asked.vibrations;
    if (!device.isDesktop || !RumbleControllers()) Log::Debug("Vibration");
}

void Platform::Notify(std::string_view title, std::string_view text) {
    DeviceFacts& device = Service<DeviceFacts>();
    const Notice& notice = device.asked.notices.emplace_back(std::string(title), std::string(text));
    if (!device.isDesktop || !StartNotifier(notice.title, notice.text)) Log::Info("Notice: {}: {}", title, text);
}

std::string Platform::DeviceId() {
    std::string& id = Service<DeviceFacts>().id;
    // The file is consulted at the first call only; later calls answer from memory.
    if (id.empty()) id = KeptId(Service<Folders>().persistent / "device-id");
    return id;
}

} // namespace orvane
