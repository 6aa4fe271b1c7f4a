-- A newcomer's first ten minutes. After a restart it begins at the top again, so each section is keyed on an id; the
-- server hears of an id with the next request. A section that loses its way, as after a refusal, is left out.

local Draw, FirstMap, FirstBattle, BossMap, BossBattle, Result, Growth, Story, End = 1, 2, 3, 4, 5, 6, 7, 13, 14
local SecondQuest, SecondResult = 8, 12
local Named = SecondQuest
local questId = 1

-- The name and the draw

-- The show rests on its last picture until a tap. Who does not think of that gets a hint.
local function WatchTheDraw()
  local plate, shownFor = "LotteryProductionScene/Status", 0
  Hint(function()
    if Screen.Shows(plate) then shownFor = shownFor + 1 end
    return shownFor > 90 and plate
  end)
  while In("LotteryProductionScene") do coroutine.yield() end
end

local function AskName()
  Talk {
    { Garo, Joy, "おっ、旅の人か！　時計塔の町へようこそ。\nおれはガロ。歯車工房の者だ。" },
    { Garo, Smile, "あんたの名前も、聞かせてくれよ。" },
  }
  local name = MyPage.UserNameChange()
  AwaitScene("LotteryScene")
  Clear(Named)
  Common.SendTutorialProgress() -- No other request comes before the draw is over.
  Talk { { Garo, Joy, name .. "か。いい名前だな！" } }
end

local function Welcome()
  Common.ChangeScene { next = "LotteryScene" }
  AwaitScene("LotteryScene")
  if not Cleared(Named) then AskName() end
  Talk {
    { Garo, Sorrow, "……じつは今朝から、\n町じゅうの" .. Stress("時間が止まって") .. "るんだ。" },
    { Garo, Smile, "こんなときは鐘つきのあいつだな。\n" .. Stress("召喚") .. "で呼んでみてくれ！" },
  }
  if not Lead("GachaButton", "LotteryButtonTap") then return end
  Common.PlayGacha()
  Common.ChangeScene { next = "LotteryProductionScene" }
  WatchTheDraw()

  AwaitScene("LotteryResultScene")
  Watch(1.2)
  Talk {
    onScreen = true,
    { Tika, Joy, "鐘つき見習いのティカだよ。\n呼んでくれて、ありがとう！" },
    { Tika, Anger, "たいへん、塔の下で魔物があばれてるの。\nいっしょに来て！" },
  }
  Lead("TutorialOkButton", "LotteryResultButtonTap")
end

-- The quest

local function NextOnMap()
  for _, button in ipairs { "QuestMapSortieDialog/YesButton", "BattleStartConfirm/YesButton", "Header/partyNum" } do
    if Screen.Locate { part = button } then return button end
  end
  -- After a restart the party has to be chosen first.
  local partyStage = Screen.Shows("Stage_2/Cleared") and 2 or 1
  local isChosen = Screen.Shows("Stage_1/UnitSelect") or Screen.Shows("Stage_2/UnitSelect")
  -- The whole ring lies on the stage, since a tap beside it does nothing.
  return "Stage_" .. (isChosen and partyStage + 1 or partyStage) .. "/Vignette", 66
end

local function OnMap()
  while In("QuestMapScene") and not Screen.IsFree() do coroutine.yield() end
  if not In("QuestMapScene") then return end
  if not Cleared(FirstMap) then
    Talk { { Carillon, 0, "わしは鐘の精、カリヨン。道案内をしよう。\n" .. Stress("出撃") .. "したら、魔物のいるステージをタップするのだ。" } }
    Clear(FirstMap)
  elseif Screen.Shows("Stage_2/Cleared") and not Cleared(BossMap) then
    Talk { { Carillon, 0, "お見事！　この先にいるのが" .. Stress("ボス") .. "だ。\nたおせば、クエストクリアだぞ。" } }
    Clear(BossMap)
  end
  Hint(NextOnMap)
end

-- Holds the fight, once no hero sweeps across what is to be shown.
local function Pause()
  while Screen.Shows("SpecialCutInL") do coroutine.yield() end
  QuestBattle.QuestBattlePause()
end

-- In a battle the script holds the fight, takes the player's touch, and then does what the touch would have done.
local function TapWhilePaused(place)
  local finger = ShowFingerAt(place)
  Common.InputWait(place)
  Common.HideObject(finger)
  QuestBattle.QuestBattleResume()
end

local clock = { x = 0, y = 270, w = 260, h = 260, reach = 84 }
local firstHero = { x = 165, y = 10, w = 240, h = 300, reach = 30 }

local function TeachSpecial()
  Common.TimeWait(1.5)
  Pause()
  Talk {
    { Carillon, 0, "上の時計を見よ。あれが動いているあいだは、\n何をされても" .. Stress("無敵") .. "だぞ。", clock },
    { Tika, Joy, "じゃあ、思いっきりいこう！\n「TAP!」が出たら、" .. Stress("あたしをタップ") .. "してね。", firstHero },
  }
  QuestBattle.QuestBattleResume()
  QuestBattle.ShowPlayerStandbyEffect { memberId = 0 }
  Common.TimeWait(0.9) -- Her special attack takes a moment more.
  Pause()
  TapWhilePaused(firstHero)
  QuestBattle.QuestBattleInputAttack { memberId = 0 }
end

local function TeachGear()
  Common.TimeWait(2.5)
  Pause()
  Talk { { Garo, Joy, "いい一撃だ！　次は" .. Stress("ギア") .. "を切りかえるぞ。\n左へさっとフリックして、" .. Stress("アクセル") .. "を入れろ！" } }
  local hint = Common.ShowFlick { direct = "left" }
  Common.FlickWait { direct = "left" }
  Common.HideObject(hint)
  QuestBattle.QuestBattleResume()
  QuestBattle.QuestBattleGearChange("Accel")
end

local function TeachBulletTime()
  Common.TimeWait(1.5)
  QuestBattle.QuestBattleSetGearGauge(10000)
  Common.TimeWait(0.6)
  Pause()
  Talk {
    { Garo, Smile, "下なら力をためる" .. Stress("チャージ") .. "、\n右なら身を守る" .. Stress("シールド") .. "。覚えといてくれ。" },
    { Garo, Joy, "順番待ちのあいだは" .. Stress("アクセル") .. "、来る前に" .. Stress("チャージ") .. "。\nこの切りかえができりゃ、一人前だぜ！" },
    { Tika, Joy, "時計のまわりの" .. Stress("ギアゲージ") .. "が満タンだよ！\nタップして、バレットタイムでたたみかけよう！", clock },
  }
  TapWhilePaused(clock)
  QuestBattle.QuestBattleGearChange("BulletTime")
end

-- Begun again, the battle keeps to the pointing.
local function TeachClockBreak()
  Common.TimeWait(1)
  local guardian = Screen.Locate { part = "Guardian/Ready" } -- It shows only in a running fight.
  if not guardian then return end
  guardian.w, guardian.h, guardian.reach = 200, 200, 50
  Pause()
  if not Cleared(BossBattle) then
    Talk {
      right = true,
      { Carillon, 0, "左下のガーディアン、つまりわしに、力が満ちた。\nタップすれば" .. Stress("クロックブレイク") .. "が放てるぞ。", guardian },
      { Tika, Anger, "時が止まったら、" .. Stress("3人を好きな順に") .. "タップ！\nみんなで決めるよ！" },
    }
  end
  TapWhilePaused(guardian)
  QuestBattle.QuestBattleClockBreak()
end

local function InBattle()
  while In("QuestBattleScene") and not Screen.Shows("BattleUI") do coroutine.yield() end
  if not In("QuestBattleScene") then return end
  QuestBattle.QuestBattleRunWait()
  if not In("QuestBattleScene") then return end

  local guard = Common.ShowMask()
  if not Cleared(FirstBattle) then
    TeachSpecial()
    TeachGear()
    TeachBulletTime()
    Clear(FirstBattle)
  elseif Cleared(BossMap) then
    TeachClockBreak()
    Clear(BossBattle)
  end
  Common.HideObject(guard)
  QuestBattle.QuestBattleUiActionButtonUnLock()
  QuestBattle.QuestBattleGaugeButtonUnLock()
  while In("QuestBattleScene") do coroutine.yield() end
end

local function OnResult()
  local ok = "BG_base/OkButton"
  while In("QuestResultScene") and not Screen.Locate { part = ok } do coroutine.yield() end
  if In("QuestResultScene") then
    Talk { { Tika, Joy, "やったね、クエストクリア！\n経験値とアイテムが手に入ったよ。" } }
  end
  Hint(function() return ok end)
end

-- It follows the scenes, so it can be joined in any of them.
local function Quest()
  -- Before any wait: only now are the tokens of an interrupted quest still held.
  if not Cleared(BossBattle) and QuestBattle.StartQuest { quest_id = questId } then
    Common.ChangeScene { next = "QuestMapScene" }
  end
  coroutine.yield()
  local parts = { QuestMapScene = OnMap, QuestBattleScene = InBattle, QuestResultScene = OnResult }
  repeat
    local scene = Screen.SceneName()
    if parts[scene] then parts[scene]() end
  until In(scene) -- It is none of the quest's, or its part has given up.
end

-- At home

local function GoHome()
  Common.ChangeScene { next = "MyPageScene" }
  AwaitScene("MyPageScene")
  Watch(0.6)
end

local function LevelUp()
  GoHome()
  Talk { { Garo, Smile, "ここがおれたちの" .. Stress("ホーム") .. "だ。\n手に入れたアイテムで、仲間を" .. Stress("強化") .. "しようぜ。" } }
  if not (Lead("CharacterStrengthButton", "MenuStrengthButtonTap") and AwaitScene("StrengthScene")) then return end
  Strength.StrengthCharacterListScrollDisable()
  if not (Lead("CharacterContent/Background", "StrengthShowCharacterDetail", 66)
      and Lead("ExpValueUpButton", "StrengthButtonTap")
      and Lead("PlusButton1", "StrengthMaterialTap")) then return end
  Clear(Growth) -- It travels with the request that spends the material.
  if not Lead("CharacterLevelUpPanel/OkButton", "StrengthExecuteButtonTap") then return end
  Watch(2.2) -- The new level is celebrated.
  AwaitScene("StrengthScene")
  Talk { right = true, { Garo, Joy, "よし、ひとまわり強くなった！\n勝てない相手が出てきたら、ここへ来な。" } }
end

local function ShowStory()
  GoHome()
  Talk { { Carillon, 0, "この町に何が起きたのかは、" .. Stress("ノベル") .. "で読める。\nメニューから、のぞいてみよ。" } }
  if not (Lead("MenuButton", "MenuButtonTap") and Lead("NovelButton", "MenuNovelButtonTap")
      and AwaitScene("NovelSelectScene")) then return end
  Watch(0.8)
  Talk {
    { Carillon, 0, "クエストを進めるたびに、続きが読めるぞ。\nはじめて読むと、" .. Stress("ごほうび") .. "もある。" },
    { Carillon, 0, "まずは、はじまりの夜の話から。\n" .. Stress("画面の上") .. "をタップすれば、いつでも戻れる。" },
  }
  if not (LeadAway("NovelSelectScene/FirstPassage") and AwaitScene("NovelScene")) then return end
  Clear(Story)
  while In("NovelScene") do coroutine.yield() end
  AwaitScene("NovelSelectScene")
end

local function Farewell()
  Common.ChangeScene { next = "LoginBonusScene" }
  while In("LoginBonusScene") or In("LeaveBonusScene") do coroutine.yield() end
  if not AwaitScene("MyPageScene") then return end
  Watch(0.6)
  Talk { { Garo, Joy, "準備はばっちりだな！　" .. Stress("クエスト") .. "に出かけて、\n止まった時間を取りもどそうぜ！" } }
end

for _, section in ipairs { { Draw, Welcome }, { Result, Quest }, { Growth, LevelUp }, { Story, ShowStory } } do
  local id, play = table.unpack(section)
  if not Cleared(id) then play() end
  Clear(id)
end
for id = SecondQuest, SecondResult do Clear(id) end -- This tutorial has one quest.
Clear(End)
Farewell()
