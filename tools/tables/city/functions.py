"""When each feature opens."""
from tables import read, write_with_texts


def functions(texts):
    for function in read("functions"):
        id = function["id"]
        force, level = function["requireForce"], function["requireLevel"]
        difficulty = "精英" if function["link"] == "nightmareLevel" else ""
        how = (f"通关{difficulty}第{force}章后开启" if force != "0" else f"玩家达到{level}级开启" if level != "0" else
               "拥有一名八星神将后开启" if function["link"] == "" else "初入游戏即开启")
        yield [id, texts.key(f"functionUnlock.name.{id}", function["name"]), force, level, function["showTime"],
               f"image/icon/fun/{function['icon']}.jpg", texts.key(f"functionUnlock.functionDesc.{id}", function["description"]),
               texts.key(f"functionUnlock.unlockDesc.{id}", how), f"image/icon/fun/newfun_{function['notice']}.png", function["link"]]


def make():
    write_with_texts("city/functionUnlock", {
        "id": "功能编号", "name": "名称", "requireForce": "需通关章节", "requireLevel": "需主公等级",
        "showTime": "0立即 1回主城提示", "icon": "图标", "functionDesc": "功能描述", "unlockDesc": "开启条件",
        "linkIcon": "预告图标", "linkUrl": "跳转"}, functions)
