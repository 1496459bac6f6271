"""The kinds of awards, as ECommonAwardType numbers them."""
GOLD, DIAMOND, FOOD, TILI, CARD, BAR_MONEY, ITEM, HERO, HERO_FRAG, PURPLE = 1, 2, 3, 4, 5, 12, 21, 23, 24, 32
