-- All the others are in the screen's own pictures.
Introduce {
  { Carillon, 0, "ひとりでは手に負えぬ大物には、\nほかの旅人と" .. Stress("いっしょに") .. "挑むのだ。" },
  { Carillon, 0, "みずから募集してもよし、\nだれかの募集に飛びこむもよし。" },
  { Carillon, 0, "がんばる者には、" .. Stress("エール") .. "を送るのだぞ！" },
}
