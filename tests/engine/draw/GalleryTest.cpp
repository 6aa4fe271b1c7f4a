#include "tests/support/Content.h"
#include "tests/support/Picture.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

TEST(Gallery, ShowsEveryWidget) {
    MountBuiltinArchives();
    Build(R"(<Template name="G"><Image fit="parent" color="#74C3F7"/>
<Image sprite="dialog" size="700 420" at="-250 0">
 <Image sprite="dialog_header" size="360 64" at="top 0 28"><Text text="お知らせ" fontSize="32" weight="extrabold" color="#FFFFFF"/></Image>
 <Text fit="parent" margin="50 70" align="left top" wrap="true" text="時計塔の鐘が鳴ったら、<color=#E6003E>出発の合図！</color>きょうは<b>どこへ</b>冒険に行こうか？ The quick brown fox <i>jumps</i> over 128,450 <size=34>lazy</size> dogs. ★☆♪→×…①Ⅱ■●※"/>
 <Image sprite="button_primary" size="240 80" at="bottom 0 40"><Text text="タップしてスタート" fontSize="28" fit="parent" margin="20" shrink="10"/></Image>
</Image>
<Text text="クエスト 128,450" outline="2.5" fontSize="36" weight="extrabold" at="300 300"/>
<Image sprite="dial" at="400 50" scale="0.5" fill="clockwise" amount="0.7"/>
<Object size="200 120" at="400 -200"><Mask sprite="panel"/><Image sprite="dial"/></Object>
<Image sprite="dial" at="200 -200" scale="0.15" rotation="20"/>
<Object><Filter blur="6" saturation="0.3"/><Image sprite="dial" at="0 -300" scale="0.3"/></Object>
<Particles at="-400 300" burst="30" speed="300 900" additive="true"/>
</Template>)");
    Step(4);
    Picture("gallery");
}

} // namespace
} // namespace orvane::test
