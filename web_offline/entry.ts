import '#/main'
