#include "tests/support/Journey.h"

#include "engine/base/Clock.h"
#include "engine/base/Parsing.h"
#include "engine/base/Random.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/data/Json.h"
#include "engine/draw/DrawOrder.h"
#include "engine/net/HttpClient.h"
#include "engine/ui/TapArea.h"
#include "engine/ui/TapMemory.h"
#include "engine/ui/Text.h"
#include "game/data/app/AppInfo.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/framework/http/HttpDaemon.h"
#include "game/framework/resource/CacheControl.h"
#include "game/framework/resource/ResourceLoader.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/media/assets/ResourceDownloader.h"
#include "game/screens/start/initload/InitLoadSceneController.h"
#include "game/server/Send.h"
#include "game/server/requests/AccountRequests.h"
#include "game/shell/Client.h"
#include "game/ui/InputLock.h"
#include "game/ui/SlidingPanel.h"
#include "game/ui/layers/LayerController.h"
#include "sample/server/LoginBonusCalendar.h"
#include "sample/server/coop/CoopHall.h"
#include "tests/support/TestDate.h"

#include <stdexcept>

namespace orvane::test {

namespace {

double UsualAnswerSeconds() {
    const char* setting = std::getenv("ORVANE_ANSWER_SECONDS");
    return setting ? ParseNumber<double>(setting).value() : 0;
}

// Of the journey that is under way.
double answerSeconds = 0;

template <class T> std::vector<Handle<T>> ActiveBelow(const Node& node) {
    std::vector<Handle<T>> all = node.GetAllBelow<T>(Search::ActiveOnly);
    std::erase_if(all, [](const Handle<T>& component) { return !component->IsActive(); });
    return all;
}

// Several parts may have that path, as when two dialogs lie over each other.
Handle<Node> FindWithinReach(Node& below, std::string_view path) {
    const std::size_t slash = path.find('/');
    for (Node* child : below.Children()) {
        if (!child->IsActive()) continue;
        if (child->Name() == path.substr(0, slash)) {
            const Handle<Node> part = slash == path.npos ? Handle(child) : child->Find(path.substr(slash + 1));
            if (part && IsWithinReach(*part)) return part;
        }
        if (const Handle<Node> part = FindWithinReach(*child, path)) return part;
    }
    return nullptr;
}

void TapOnceReached(std::string_view what, const std::function<Handle<Node>()>& find) {
    RunUntil({fmt::format("\"{}\" can be tapped", what), [&] { return !InputLock::IsLock() && find(); }});
    Tap(*find());
}

// What a player would have got there.
Task<> SkipTheTitle() {
    co_await Send(api::TitleGetRequest{{.platform_type = AppInfo::PlatformType()}}, AppInfo::SetFromTitle);
    AppLocalSettings::SetVersionOfAgreeTerms(std::to_string(AppInfo::TermsVersion()));
}

} // namespace

Journey::Journey(std::string firstScene) : server({}) {
    answerSeconds = UsualAnswerSeconds();
    server.SetTime(testDate);
    Restart(std::move(firstScene));
    SlowDown(answerSeconds);
}

Journey::Journey(const Start& start) : Journey("InitLoadScene") {
    Enter(start);
}

Journey::~Journey() {
    answerSeconds = 0;
    RestartAllWorlds(); // The clients hang up before the server goes.
}

sample::Player Journey::OnServer() const {
    return server.PlayerWith(AppLocalSettings::UserId());
}

void Journey::ChangeOnServer(const std::function<void(sample::Player&, sample::Possessions)>& change) {
    server.Change(AppLocalSettings::UserId(), change);
}

void Journey::Restart(std::string firstScene) {
    RestartWorld();
    HttpClient::SetDelay(answerSeconds);
    Random::Seed(std::hash<std::string>()(device));
    Clock::SetUnixTime(testDate + elapsed);
    Service<Folders>().KeepIn(TestFolder() / device);
    if (!Client::Launch({server.ApiAddress(), server.AssetAddress(), std::move(firstScene), server.RoomAddress()}))
        throw std::runtime_error("the client did not launch");
}

void Journey::SwitchTo(std::string otherDevice, std::string firstScene) {
    const std::string world = worldOf.extract(device).mapped();
    device = std::move(otherDevice);
    worldOf[device] = world;
    Restart(std::move(firstScene));
}

void Journey::AddClient(std::string otherDevice, const Start& start) {
    worldOf.emplace(otherDevice, otherDevice);
    Use(std::move(otherDevice));
    Restart("InitLoadScene");
    Enter(start);
}

void Journey::Use(std::string runningDevice) {
    UseWorld(worldOf.at(runningDevice));
    device = std::move(runningDevice);
}

// Links, because a client replaces a cached file and never writes into it.
void Journey::WarmDevice(std::string_view lacking) {
    namespace fs = std::filesystem;
    static const fs::path served = Folders::Content() / "served" / ResourceLoader::GetPlatformPath();
    static const auto list = FromJson<ResourceVersionList>(Files::Read(served / "resource_version.json").value());
    for (const ResourceVersionData& entry : list.value().files) {
        if (lacking.ends_with(entry.file)) continue;
        const fs::path cached = Service<Folders>().cache / "cache" / fmt::format("{}_{}", entry.file, entry.version);
        fs::create_directories(cached.parent_path());
        if (!fs::exists(cached)) fs::create_symlink(served / entry.file, cached);
        CacheControl::Seal(cached, entry.md5);
    }
    CacheControl::Instance() = CacheControl(); // It reads the folder once.
}

void Journey::SlowDown(double seconds) {
    answerSeconds = seconds;
    HttpClient::SetDelay(seconds);
    constexpr double longestWay = 0.2; // Nobody would fight together over a worse line.
    server.Hall().Lines().SetDelay([way = std::min(seconds / 2, longestWay)] { return way; });
}

void Journey::PrepareAccount(const std::function<void(sample::Player&, sample::Possessions)>& prepare) {
    const std::int64_t userId = server.CreatePlayer(AppInfo::PlatformType(), AppLocalSettings::UniqueIdentifier());
    server.Change(userId, [&, now = server.Time()](sample::Player& player, sample::Possessions owned) {
        player.Area<sample::BonusLog>().lastBonusTime = now;
        if (prepare) prepare(player, owned);
    });
}

void Journey::Enter(const Start& start) {
    WarmDevice();
    PrepareAccount(start.prepare);
    World::Current().Overlays().Start(SkipTheTitle());
    RunUntil({"the first load is complete", InitLoadSceneController::IsLoadComplete});
    if (start.handOver) start.handOver();
    SceneSwitcher::ChangeScene(start.scene);
    if (start.waitsForPlayer) RunUntil(PlayerMayAct());
}

void Journey::PassTime(double seconds) {
    const auto before = static_cast<std::int64_t>(elapsed);
    elapsed += seconds;
    if (const std::int64_t passed = static_cast<std::int64_t>(elapsed) - before) server.AdvanceTime(passed);
    server.Hall().Step(seconds);
    silence.Look(seconds);
}

Condition Scene(std::string name) {
    return {"the scene is " + name, [name] { return World::Current().SceneName() == name; }};
}

Condition Shown(std::string path) {
    return {path + " is shown", [path] { return bool(World::Current().FindActive(path)); }};
}

Condition Gone(std::string path) {
    return {path + " is gone", [path] { return !World::Current().FindActive(path); }};
}

Condition Reads(std::string words) {
    return {"a text reads " + words, [words] { return LabelOf(World::Current().Root()).contains(words); }};
}

Condition LineIsQuiet() {
    return {"the server has answered", [] { return HttpDaemon::Instance().IsIdle(); }};
}

Condition PlayerMayAct() {
    return {"the player may act",
            [] { return !LayerController::IsCovered() && !LayerController::IsWaiting() && !InputLock::IsLock(); }};
}

void RunUntil(const Condition& condition, double seconds) {
    constexpr double mostAnswers = 70; // One after another, as the first download waits for them.
    seconds += mostAnswers * answerSeconds;
    if (!StepUntil(condition.holds, seconds))
        throw std::runtime_error(fmt::format("Waited in vain until {}.\n{}", condition.description, DescribeScreen()));
}

void Tap(std::string_view path) {
    TapOnceReached(path, [&] { return FindWithinReach(World::Current().Root(), path); });
}

void TapLabel(std::string_view words) {
    TapOnceReached(words, [&]() -> Handle<Node> {
        for (const Handle<TapArea>& area : ActiveBelow<TapArea>(World::Current().Root()))
            if (LabelOf(area->GetNode()).contains(words) && IsWithinReach(area->GetNode())) return area->GetNode();
        return nullptr;
    });
}

bool IsWithinReach(const Node& node) {
    if (!node.IsActiveInTree()) return false;
    if (const auto panel = node.GetAbove<SlidingPanel>(); panel && panel->State() == SlidingPanel::Proc::FadeIn)
        return false; // Its buttons do not answer yet.
    const auto hits = DrawablesAt(MiddleOf(node));
    return !hits.empty() && hits.front()->GetNode().IsInside(node) && !Service<TapMemory>().IsNewAt(MiddleOf(node));
}

std::vector<Handle<Node>> OfferedButtons() {
    std::vector<Handle<Node>> buttons;
    for (const Handle<TapArea>& area : ActiveBelow<TapArea>(World::Current().Root()))
        if (area->IsInteractable() && IsWithinReach(area->GetNode())) buttons.emplace_back(area->GetNode());
    return buttons;
}

std::string LabelOf(const Node& button) {
    std::string words;
    for (const Handle<Text>& text : ActiveBelow<Text>(button)) words += (words.empty() ? "" : " | ") + text->GetText();
    return words;
}

std::string DescribeScreen() {
    std::string description =
        fmt::format("Scene: {}{}{}\nInput lock: {}\nButtons:", World::Current().SceneName(),
                    LayerController::IsCovered() ? ", covered" : "", LayerController::IsWaiting() ? ", waiting" : "",
                    InputLock::IsLock() ? "held " + InputLock::Holder() : "free");
    for (const Handle<Node>& button : OfferedButtons()) description += "\n  " + button->Path();
    return description + "\nTexts: " + LabelOf(World::Current().Root());
}

} // namespace orvane::test
