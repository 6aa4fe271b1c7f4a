-- What all tutorial scripts share. It runs before each of them.

Tika = { name = "ティカ", id = 1 }
Garo = { name = "ガロ", id = 2 }
Mina = { name = "ミナ", id = 3 }
Jorn = { name = "ヨルン", id = 4 }
Carillon = { name = "カリヨン", id = 7 } -- Without other faces.
Joy, Anger, Sorrow, Smile = 1, 2, 3, 4

local readingSeconds = 0.4 -- A line stays at least this long, so that a double tap does not skip it.
local patienceFrames = 150 -- How long a free screen may lack what the script looks for.

function Cleared(id) return Common.CheckTutorialProgress { id = id } end
function Clear(id) Common.SetTutorialProgress { id = id } end
function In(scene) return Screen.SceneName() == scene end
function Stress(words) return "<color=#E6003E>" .. words .. "</color>" end

-- Keeps touches from the screen until `look` finds something, and gives that; nil when nothing comes. A dialog may
-- always be answered: it is most likely the server's refusal.
function Await(look)
  local guard, found
  local waited = 0
  while waited < patienceFrames do
    local isFree, hasDialog = Screen.IsFree(), Screen.HasDialog()
    found = isFree and not hasDialog and look() or nil
    if found then break end
    if isFree and not hasDialog then waited = waited + 1 end
    if hasDialog and guard then
      guard = Common.HideObject(guard)
    elseif not hasDialog and not guard then
      guard = Common.ShowMask()
    end
    coroutine.yield()
  end
  Common.HideObject(guard)
  return found
end

function AwaitScene(scene)
  return Await(function() return In(scene) end)
end

-- Keeps touches from the screen for a moment.
function Watch(seconds)
  local guard = Common.ShowMask()
  Common.TimeWait(seconds)
  Common.HideObject(guard)
end

-- Each line is { speaker, face, text, place }, and waits for a tap. With `right = true` the speaker stands on that side,
-- and with `onScreen = true` the screen itself shows them. A line about something on the screen has its place, which is
-- ringed. Both of these leave the screen bright, but no touch reaches it.
function Talk(lines)
  local guard = Common.ShowMask()
  local panel
  for _, line in ipairs(lines) do
    local speaker, face, text, place = table.unpack(line)
    local isRight, isOnScreen = lines.right == true, lines.onScreen == true
    local ring = place and Common.ShowObject { templateName = "TutorialRing", x = place.x, y = place.y }
    panel = Common.ShowTalkTutorialUi {
      obj = panel, talkName = speaker.name, talkText = text,
      leftCharaVisible = not isRight and not isOnScreen, leftTalkCharaImageCharaId = speaker.id, leftCharaFaceType = face,
      rightCharaVisible = isRight, rightTalkCharaImageCharaId = speaker.id, rightCharaFaceType = face,
      maskVisible = not place and not isOnScreen,
    }
    Common.TimeWait(readingSeconds)
    Common.InputWait()
    Common.PlaySoundSe()
    Common.HideObject(ring)
  end
  Common.HideTutorialUi(panel)
  Common.HideObject(guard)
end

-- The hand touches the part near its right edge, so that its label stays free, or near its left one at the edge of the
-- screen. On a wide part lies most of its ring, since a tap beside it does nothing. A place may say with `reach` how far
-- from its middle.
local function FingerAt(place)
  local margin = math.max(14, math.min(place.w / 10, 34))
  local reach = place.reach or math.max(place.w / 2 - margin, 0)
  if place.x + reach > 540 then return { x = place.x - reach, y = place.y, r = -91 } end
  return { x = place.x + reach, y = place.y, r = 35 }
end

function ShowFingerAt(place)
  return Common.ShowFinger(FingerAt(place))
end

-- Gives the part's place once it has stopped moving.
local function AwaitPart(part)
  local last, stillFor = nil, 0
  return Await(function()
    local place = Screen.Locate { part = part }
    stillFor = place and last and place.x == last.x and place.y == last.y and place.w == last.w and stillFor + 1 or 0
    last = place
    return stillFor >= 3 and place
  end)
end

-- Points at a place, and lets the player touch nothing else while `wait` lasts.
local function PointAt(place, wait)
  if not place then return false end
  local mask, finger = Common.ShowMask(place), ShowFingerAt(place)
  wait()
  Common.HideObject(finger)
  Common.HideObject(mask)
  return true
end

-- Makes the player tap a part, and waits for the step that the screen then reports. False when the part does not come.
function Lead(part, step, reach)
  local place = AwaitPart(part)
  if place then place.reach = reach end
  return PointAt(place, function() Common.TutorialStepWait(step) end)
end

-- The same for a part whose screen reports no step: the tap takes the part away, or the screen.
function LeadAway(part)
  return PointAt(AwaitPart(part), function()
    while Screen.IsFree() and Screen.Locate { part = part } do coroutine.yield() end
  end)
end

-- As long as the scene lasts, a finger follows the part that `choose` names, which may give the `reach` as well. The
-- player may touch what they like. It gives up when a free screen goes on lacking the part.
function Hint(choose)
  local scene = Screen.SceneName()
  local finger, shown
  local waited = 0
  while In(scene) and waited < patienceFrames do
    local part, reach
    if Screen.IsFree() then part, reach = choose() end
    local place = part and Screen.Locate { part = part }
    if place then place.reach = reach end
    waited = part and not place and not Screen.HasDialog() and waited + 1 or 0
    if finger and (not place or part ~= shown) then finger = Common.HideObject(finger) end
    if finger then
      local tip = FingerAt(place)
      tip.obj = finger
      Common.UpdateObject(tip)
    elseif place then
      finger, shown = ShowFingerAt(place), part
    end
    coroutine.yield()
  end
  Common.HideObject(finger)
end

-- A scene's own tutorial: a few words, once its screen is there.
function Introduce(lines)
  if not AwaitScene(Common.GetScriptPlaySceneName()) then return end
  Watch(0.5)
  Talk(lines)
end
